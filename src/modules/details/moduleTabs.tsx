import { useContext } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { ScreenProps } from '../../shell/registry';
import { ModuleBatchesTabView } from '../classroom/batches/ModuleBatchesTabView';
import { useBatchChange } from '../classroom/batches/useBatchChange';
import { batchRightsOf } from '../classroom/learner/batchRights';
import { ModuleAttributesTabView } from '../ModuleAttributesTabView';
import { ModuleActivitiesTabView } from './ModuleActivitiesTabView';
import { ModuleBuzzTab } from './ModuleBuzzTab';
import { ModuleDescriptionTabView } from './ModuleDescriptionTabView';
import { type ModuleDetailsContext, ModuleDetailsViewContext } from './ModuleDetailsViewContext';
import type { ModuleTab } from './ModulePageTabs';
import { ModuleUsersTabView } from './ModuleUsersTabView';

/** Never null: the page around the tabs always provides the context. */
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

/**
 * A learner who is in a batch moves to another one without paying again. Those who have attended their batch,
 * or may be in several, enrol in a further one.
 */
function ModuleDetailsBatchesContextWrapper({ navigation }: ScreenProps) {
  const page = usePage();
  const { moduleData, enrolledBatchId, openModule } = page;
  const change = useBatchChange(moduleData, navigation, enrolledBatchId);
  const isMove =
    enrolledBatchId !== 0 &&
    !moduleData.isUserPresentInModule() &&
    !ApplicationSettingsHelper.isMultibatchSupportEnabled;
  const host = isMove
    ? { ...page, ...change, openModule, isBound: !batchRightsOf(moduleData, enrolledBatchId).canChangeBatch }
    : page;
  return <ModuleBatchesTabView {...host} navigation={navigation} />;
}

const ModuleDetailsBuzzContextWrapper = ({ navigation }: ScreenProps) => (
  <ModuleBuzzTab module={usePage().moduleData} navigation={navigation} />
);

interface TabRow extends ModuleTab {
  isShown: (module: LearnerModule) => unknown;
}

const isLedByUs = (module: LearnerModule) => module.isSelfPaced() || module.isClassRoomModule();

const moduleTabs: TabRow[] = [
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
    isShown: (module) => AppHelper.isBuzzAvailable() && module.isEnrolledAlready && isLedByUs(module),
  },
];

export const tabsOfModule = (module: LearnerModule) => moduleTabs.filter(({ isShown }) => isShown(module));
