import { useContext } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../../shell/registry';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { ModuleActivitiesTabView } from '../../details/ModuleActivitiesTabView';
import { ModuleBuzzTab } from '../../details/ModuleBuzzTab';
import { ModulePageTabs, type ModuleTab } from '../../details/ModulePageTabs';
import { ModuleUsersTabView } from '../../details/ModuleUsersTabView';
import { ClassroomModuleDescriptionTabView } from './ClassroomModuleDescriptionTabView';
import {
  type ClassroomModuleDetailsContext,
  ClassroomModuleDetailsViewContext,
} from './ClassroomModuleDetailsViewContext';

/** Never null: the page around the tabs always provides the context. */
const usePage = () => useContext(ClassroomModuleDetailsViewContext) as ClassroomModuleDetailsContext;

const ClassroomModuleDetailsContextWrapper = ({ navigation }: ScreenProps) => (
  <ClassroomModuleDescriptionTabView {...usePage()} showBarcodeScanner navigation={navigation} />
);

function ClassroomModuleActivitiesContextWrapper({ navigation }: ScreenProps) {
  const { activities, moduleData } = usePage();
  return (
    <View style={styles.materials}>
      <ModuleActivitiesTabView
        activities={activities}
        moduleData={moduleData}
        allowActivitySelection
        isClassroomDetailedView
        navigation={navigation}
      />
    </View>
  );
}

function ClassroomModuleUserContextWrapper({ navigation }: ScreenProps) {
  const { moduleData, batchParticipants, peopleLoad } = usePage();
  return (
    <DataFetchAndDisplayPattern
      {...peopleLoad}
      showFetchingMessage={() => (
        <PlaceholderWidget
          widgetKey={PlaceholderWidgetKeys.NOTIFICATION}
          numberOfItems={12}
          horizontal={false}
        />
      )}
      showData={() => (
        <ModuleUsersTabView
          moduleData={moduleData}
          users={batchParticipants}
          showOtherUserDetails={false}
          showUserTitle={false}
          navigation={navigation}
        />
      )}
    />
  );
}

const ClassroomModuleBuzzContextWrapper = ({ navigation }: ScreenProps) => (
  <ModuleBuzzTab module={usePage().moduleData} navigation={navigation} />
);

interface ClassroomTab extends ModuleTab {
  isShown?: () => unknown;
}

const tabs: ClassroomTab[] = [
  {
    route: 'CLASSROOM_DETAILS_DESCRIPTION',
    view: ClassroomModuleDetailsContextWrapper,
    label: ({ module }) => module.infoDetails,
  },
  {
    route: 'CLASSROOM_DETAILS_ACTIVITIES',
    view: ClassroomModuleActivitiesContextWrapper,
    label: ({ module }) => module.trainingMaterial,
  },
  {
    route: 'CLASSROOM_DETAILS_USERS',
    view: ClassroomModuleUserContextWrapper,
    label: ({ module, terms }, count) => (count > 0 ? module.learnerWithCountText : terms.learners),
    isShown: () => ApplicationSettingsHelper.enableModuleAudienceFetching,
  },
  {
    route: 'CLASSROOM_DETAILS_BUZZ',
    view: ClassroomModuleBuzzContextWrapper,
    label: ({ terms }) => terms.buzz,
    isShown: () => AppHelper.isBuzzAvailable(),
  },
];

export const ClassroomDetailedTabNavigator = () => (
  <ModulePageTabs tabs={tabs.filter(({ isShown }) => !isShown || isShown())} tabWidth={130} />
);

const styles = AppStyleSheet.create({
  materials: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
});
