import { session } from '../session/session';
import { ApplicationSettingsHelper } from '../settings/ApplicationSettingsHelper';
import { currentEntitlements } from '../settings/currentEntitlements';
import { isEdition } from './editionChecks';
import { editionSetting } from './editionConfiguration';
import { LearningPartnerTables } from './LearningPartnerTables';

const isEntitled = (key: string): boolean => Boolean(currentEntitlements()?.[key]);

const webAddress = (key: string, path: string): string =>
  currentEntitlements()?.[key] || editionSetting('WEB_APPS_URL') + path;

const mainTabs: Record<string, () => unknown> = {
  HomeTabTrigger: () => true,
  LeaderboardTabTrigger: () => isEntitled('leaderboardEnabled'),
  BuzzTabTrigger: () => isEntitled('buzzEnabled'),
  TeamsTabTrigger: () => entitlementChecks.isTeamsAvailable() && !isEdition('SkuskinDealership'),
  JourneyTabTrigger: () => isEntitled('adaptiveJourneyEnabled'),
  ChatTabTrigger: () => entitlementChecks.isChatAvailable(),
  MyModulesTabTrigger: () => isEntitled('myModulesTabEnabled'),
  MultiTypeBuzzTabTrigger: () => isEntitled('multiTypeBuzzEnabled'),
};

const myLearningTabs: Record<string, () => unknown> = {
  SkillTabItem: () => entitlementChecks.isTabAvailable('mySkillEnabled'),
  FreeSkillTabItem: () => isEntitled('freeSkillEnabled'),
  PaidSkillTabItem: () => isEntitled('paidSkillEnabled'),
  CompletedSkillTabItem: () => isEntitled('completedSkillEnabled'),
  ModuleTabItem: () => entitlementChecks.isTabAvailable('myModuleEnabled'),
  CompletedModuleTabItem: () => entitlementChecks.isTabAvailable('myCompletedModuleEnabled'),
  ExplorerTabItem: () => isEntitled('exploreEnabled'),
  LiveModulesTabItem: () => entitlementChecks.isLiveNowAvailable(),
};

function availableTabs(tabs: Record<string, () => unknown>, schoolTabs: string[]): string[] {
  const names = Object.keys(tabs);
  if (session.getAppUser()?.isK12Segment()) return schoolTabs;
  return currentEntitlements() ? names.filter((name) => tabs[name]()) : names;
}

/** Which features the signed-in user's organisation has booked. */
export const entitlementChecks = {
  isTabAvailable: (key: string): any => ApplicationSettingsHelper.isTabAvailable(key),
  getTabBarConfig: (key: string): Record<string, any> => currentEntitlements()?.[key] || {},
  getUserScreenTabs: () => availableTabs(mainTabs, ['HomeTabTrigger', 'BuzzTabTrigger']),
  getMyJourneyTabs: () => availableTabs(myLearningTabs, ['CourseTabItem', 'LiveModulesTabItem']),

  isExploreAvailable: (): boolean => ApplicationSettingsHelper.isExploreAvailable,
  isBuzzAvailable: (): boolean =>
    !currentEntitlements() || isEntitled('buzzEnabled') || isEntitled('multiTypeBuzzEnabled'),
  isChatAvailable: (): boolean => ApplicationSettingsHelper.isChatAvailable,
  isTeamsAvailable: (): boolean => ApplicationSettingsHelper.isTeamsAvailable(),
  isTrendingModulesAvailable: (): boolean => ApplicationSettingsHelper.isTrendingModulesAvailable(),
  isSkillLevelEnrollmentAvailable: (): boolean => ApplicationSettingsHelper.isSkillLevelEnrollmentAvailable,
  isLiveNowAvailable: (): boolean => ApplicationSettingsHelper.isLiveNowAvailable,
  isNativeLiveView: () => currentEntitlements()?.nativeLiveView === true,
  isIntercomAvailable: () => isEntitled('isIntercomAvailable'),
  isHelmetAdherenceEnabled: () => isEntitled('isHelmetAdherenceEnabled'),
  isKpiMetricV2: () => isEntitled('isKpiMetricV2'),
  isExternalTrainingEnabled: (): boolean =>
    ApplicationSettingsHelper.trainingFormsConfiguration.trainingWorkflows?.isExternalTrainingEnabled ===
    true,
  isReportMergerEnabled: (): boolean =>
    ApplicationSettingsHelper.trainingFormsConfiguration.isReportMergerEnabled === true,

  isMoocPartnerAvailable: (partnerId: number): boolean =>
    session.getMoocProviders()?.some((provider) => provider.partnerId === partnerId) ?? false,
  isQuorbiaEnabled: (): boolean =>
    entitlementChecks.isMoocPartnerAvailable(LearningPartnerTables.Partners.KORVAL_LIVE_V2),
  getQuorbiaUrl: () => webAddress('quorbiaWebUrl', '/quorbia/'),
  getZoomReplayWebUrl: () => webAddress('zoomReplayWebUrl', '/korval-videoplayer-web/index.html/'),
};
