import { type ComponentType, useContext } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { RouteKey } from '../../shell/RouteNames';
import { registry, type ScreenProps } from '../../shell/registry';
import { SharedView } from '../../shell/SharedView';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { ModuleAttributesTabView } from '../ModuleAttributesTabView';
import { ModuleActivitiesTabView } from './ModuleActivitiesTabView';
import { ModuleDescriptionTabView } from './ModuleDescriptionTabView';
import { type ModuleDetailsContext, ModuleDetailsViewContext } from './ModuleDetailsViewContext';
import { ModuleUsersTabView } from './ModuleUsersTabView';

/** Tabs are drawn inside the page that provides it. */
const usePage = () => useContext(ModuleDetailsViewContext) as ModuleDetailsContext;

const ModuleDetailsDescriptionContextWrapper = () => (
  <ModuleDescriptionTabView moduleData={usePage().moduleData} />
);

const ModuleDetailsAttributesContextWrapper = () => (
  <ModuleAttributesTabView moduleData={usePage().moduleData} />
);

function ModuleDetailsActivitiesContextWrapper({ navigation }: ScreenProps) {
  const { moduleData, enrollStatus, onUpdateLanguagesCountForActivities } = usePage();
  const isEnrolled = enrollStatus === LearnerModule.EnrollmentStatus.COMPLETED;
  return (
    <ModuleActivitiesTabView
      moduleData={moduleData}
      enrollStatus={enrollStatus}
      onUpdateLanguagesCountForActivities={onUpdateLanguagesCountForActivities}
      allowActivitySelection={isEnrolled && !moduleData.isClassRoomModule()}
      navigation={navigation}
    />
  );
}

const ModuleDetailsUsersContextWrapper = ({ navigation }: ScreenProps) => (
  <ModuleUsersTabView moduleData={usePage().moduleData} navigation={navigation} />
);

/** Until batches can be chosen in the app. */
function ModuleDetailsBatchesContextWrapper() {
  const { comingSoon, comingSoonDescription } = CurrentLanguage.Language.common;
  return (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.notSupported}
      width={120}
      height={120}
      text={comingSoon}
      descriptionText={comingSoonDescription}
    />
  );
}

function ModuleDetailsBuzzContextWrapper({ navigation }: ScreenProps) {
  const { name, moduleId } = usePage().moduleData;
  return (
    <SharedView
      name="BuzzListView"
      contextName={name}
      contextId={moduleId}
      navigation={navigation}
      isInsideModule
      canAddBuzz
      shareType={ShareTypes.SPECIFIC_MODULE}
      isFromModuleView
    />
  );
}

interface ModuleTab {
  route: RouteKey;
  view: ComponentType<any>;
  label: (texts: StringTable, learnersCount: number) => string;
  isShown: (module: LearnerModule) => unknown;
}

const isLedByUs = (module: LearnerModule) => module.isSelfPaced() || module.isClassRoomModule();

const moduleTabs: ModuleTab[] = [
  {
    route: 'MODULE_DETAILS_DESCRIPTION',
    view: ModuleDetailsDescriptionContextWrapper,
    label: ({ module }) => module.moduleDescription,
    isShown: () => true,
  },
  {
    route: 'MODULE_DETAILS_ATTRIBUTES',
    view: ModuleDetailsAttributesContextWrapper,
    label: ({ module }) => module.attributesText,
    isShown: (module) =>
      module.getAvailablePublicAttributes(module.discoverabilityData.moduleAttributeValues).length > 0,
  },
  {
    route: 'MODULE_DETAILS_ACTIVITIES',
    view: ModuleDetailsActivitiesContextWrapper,
    label: ({ module }) => module.activityList,
    isShown: (module) => isLedByUs(module) && !module.isHostedModule,
  },
  {
    route: 'MODULE_DETAILS_USERS',
    view: ModuleDetailsUsersContextWrapper,
    label: ({ module, terms }, count) => (count > 0 ? module.learnerWithCountText : terms.learners),
    isShown: () => ApplicationSettingsHelper.enableModuleAudienceFetching,
  },
  {
    route: 'MODULE_DETAILS_BATCHES',
    view: ModuleDetailsBatchesContextWrapper,
    label: ({ module }) => module.batchesTitle,
    isShown: (module) => module.isClassRoomModule(),
  },
  {
    route: 'CLASSROOM_DETAILS_BUZZ',
    view: ModuleDetailsBuzzContextWrapper,
    label: ({ terms }) => terms.buzz,
    isShown: (module) =>
      AppHelper.isBuzzAvailable() &&
      registry.views().BuzzListView &&
      module.isEnrolledAlready &&
      isLedByUs(module),
  },
];

export const tabsOfModule = (module: LearnerModule) => moduleTabs.filter(({ isShown }) => isShown(module));
