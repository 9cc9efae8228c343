import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { commonHeaderBackgroundColor, EMPTY_VIEW_FONT_ICON_SIZE } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { moduleToOpen } from '../../../shell/navigation/moduleToOpen';
import { navigateToModule } from '../../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../../shell/registry';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { LoadingMask } from '../../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { useLoad } from '../../../ui/lists/useLoad';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { ModuleDetailsRow } from '../../cards/ModuleDetailsRow';
import { downloadedModules } from '../../downloads/downloadedModules';
import { useBackOnline } from './useBackOnline';

/** The downloaded modules, for learners without a connection. */
export function OfflineView({ navigation }: ScreenProps) {
  useBackOnline(navigation);
  const load = useLoad({
    key: ['downloadedModules', AppHelper.getAppUser().userName],
    load: downloadedModules,
  });
  // The player has stored the new progress in the downloaded copy.
  useAppEvent('onActivityConsumedOrCompleted', () => void load.refresh());

  const open = (row: LearnerModule) =>
    navigateToModule({
      moduleDetails: { ...moduleToOpen(row), fromOffline: true },
      navigationProps: navigation,
    });
  const { module } = CurrentLanguage.Language;
  return (
    <View style={styles.page}>
      <StatusBarConfiguration androidBgColor={commonHeaderBackgroundColor} />
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={() => (
          <LoadingMask text={fillTerms(module.fetchingView.loadingOfflineModules)} />
        )}
        showEmptyData={() => (
          <AppEmptyDataView
            fontIcon
            icon={ImageAssets.missedmodules}
            size={EMPTY_VIEW_FONT_ICON_SIZE}
            tintColor={CurrentTheme.Theme.TEXTCOLOR}
            text={fillTerms(module.emptyView.noOfflineModules)}
            textType={TextType.NORMAL}
            ctrStyle={styles.empty}
          />
        )}
        showData={() => (
          <List
            items={load.data ?? []}
            keyExtractor={({ moduleId, moduleType }) => `${moduleId}-${moduleType}`}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.rows}
            renderItem={({ item }) => (
              <ModuleDetailsRow
                rowData={item}
                toIncludeSkillName
                fromToDoList
                fromOffline
                onPress={() => item.isSelfPaced() && open(item)}
                onModuleRemove={() => void load.refresh()}
              />
            )}
          />
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  // Leaves room for the offer to go online, which covers the bottom of the page.
  rows: { paddingBottom: 88 },
  empty: { paddingHorizontal: 40 },
});
