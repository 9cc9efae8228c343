import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { parseJson } from '../lib/parseJson';
import { readList, readText } from '../lib/readValues';
import { session } from '../session/session';
import { replaceURLParamsWithUser } from '../utilities/urlPlaceholders';
import { currentEntitlements } from './currentEntitlements';
import { entitlementSwitches } from './entitlementSwitches';
import { ApplicationSettingId } from './ids';
import { knownRouteNames } from './routeNames';
import { settingsReader } from './settingsReader';
import { settingText } from './settingText';
import { flag, likeTab, readSwitch, record, type SwitchRow, text } from './switchRows';

const entitlement = <T>(key: string, row: SwitchRow<T>) => readSwitch('appEntitlements', key, row);

export interface SkillTab {
  title: string;
  hide: boolean;
}

const addressForUser = (key: string): string => replaceURLParamsWithUser({ url: entitlement(key, text()) });

/** The app entitlements in a sign-in reply, whose settings may be records or their JSON texts. */
function entitlementsOf(settings: unknown): Record<string, any> | undefined {
  if (!Array.isArray(settings)) return undefined;
  const items = settings.map((item) => (typeof item === 'string' ? parseJson(item) : item));
  const own = items.find((item) => item?.settingId === ApplicationSettingId.CLIENT_ENTITLEMENTS);
  return parseJson(own?.settingValue)?.appEntitlements;
}

const myLearningTabs: [route: string, isShown: () => unknown][] = [
  ['SkillTabItem', () => derivedSwitches.isSkillAvailable],
  ['FreeSkillTabItem', () => entitlementSwitches.isFreeSkillEnabled && !PlatformHelper.isAndroid()],
  ['PaidSkillTabItem', () => entitlementSwitches.isPaidSkillEnabled],
  ['CompletedSkillTabItem', () => entitlementSwitches.isCompletedSkillEnabled],
  ['ModuleTabItem', () => derivedSwitches.isMyModulesEnabled],
  ['CompletedModuleTabItem', () => derivedSwitches.isMyCompletedModuleEnabled],
  ['ExplorerTabItem', () => entitlementSwitches.isExploreAvailable],
  ['LiveModulesTabItem', () => entitlementSwitches.isLiveNowAvailable],
];

/** Switches that depend on more than one setting, or need some work. */
export const derivedSwitches = {
  get isSkillAvailable(): boolean {
    return Boolean(derivedSwitches.isTabAvailable('mySkillEnabled'));
  },
  get isMyModulesEnabled(): boolean {
    return Boolean(derivedSwitches.isTabAvailable('myModuleEnabled'));
  },
  get isMyCompletedModuleEnabled(): boolean {
    return Boolean(derivedSwitches.isTabAvailable('myCompletedModuleEnabled'));
  },

  isTeamsAvailable: () => entitlement('isTeamsAvailable', likeTab('isLearningTeamsEnabled')),
  isTrendingModulesAvailable: () => entitlement('isTrendingModulesAvailable', flag(true)),
  isGroupByModuleForSkillEnabled: () => entitlement('isGroupByModuleForSkillEnabled', flag()),
  isLeaderboardAvailable: () => entitlement('isLeaderboardAvailable', likeTab('leaderboardEnabled')),

  get isNon5plInstance() {
    return readSwitch('systemConfiguration', 'lxpConfigurations.defaults.skillFrameworkCode', text()) !== '';
  },
  get isLeaderboardAvailableForContest() {
    return !readSwitch('leaderboardConfiguration', 'toDisableLeaderboardView', flag());
  },

  get buyNowSPOCURL() {
    return addressForUser('buyNowUrl');
  },
  get requestSPOCCallBackURL() {
    return addressForUser('requestCallBackUrl');
  },
  get publicZedeURL() {
    return addressForUser('zedeURL');
  },

  get getLearningWalletConfig(): Record<string, any> {
    return session.getAppUser()?.getLearningWalletConfig ?? {};
  },

  get isLumettaSearchEnabled(): boolean {
    const search = parseJson(settingText(ApplicationSettingId.NLP_SEARCH_CONFIGURATION));
    return search?.searchConfiguration?.provider === 'lumetta';
  },
  get isManagerAssesmentEnabled(): boolean {
    const scores = parseJson(settingText(ApplicationSettingId.SKILL_SCORE_CONFIGURATION));
    return Boolean(scores?.managerAssesmentConfiguration?.isEnabled);
  },

  get tabsConfigInASkill(): Record<'info' | 'buzz' | 'explore' | 'myLearning', SkillTab> {
    const { module, terms, drawer, mySkills } = CurrentLanguage.Language;
    const configured = entitlement('tabsConfigInASkill', record());
    const tab = (name: string, title: string): SkillTab => ({
      hide: false,
      ...configured[name],
      title: readText(configured[name]?.title) || title,
    });
    return {
      info: tab('info', module.infoText),
      buzz: tab('buzz', CurrentLanguage.stringTemplateParser(terms.buzz)),
      explore: tab('explore', drawer.exploreTitle),
      myLearning: tab('myLearning', mySkills.myLearning),
    };
  },

  /** The screens that block and allow screenshots. The organisation lists one kind, the rest is the other. */
  get listForScreenshots(): { locked: string[]; unlocked: string[] } {
    const configured = entitlement('listForScreenshots', record());
    const unlocked = readList<string>(configured.unlocked);
    const locked = readList<string>(configured.locked);
    const allBut = (names: string[]) => knownRouteNames().filter((name) => !names.includes(name));
    if (unlocked.length > 0) return { locked: allBut(unlocked), unlocked };
    if (locked.length > 0) return { locked, unlocked: allBut(locked) };
    return { locked: [], unlocked: [] };
  },

  myJourneyTabs(): string[] {
    const names = myLearningTabs.map(([route]) => route);
    if (!session.getAppUser() || settingsReader.appEntitlements === null) return names;
    if (entitlementSwitches.isDashboardView) return ['DashboardTabItem'];
    return myLearningTabs.filter(([, isShown]) => isShown()).map(([route]) => route);
  },

  /** An entitlement as it is stored; a missing one counts as on. */
  isTabAvailable(key: string): any {
    const entitlements = currentEntitlements();
    return entitlements && Object.hasOwn(entitlements, key) ? entitlements[key] : true;
  },

  isCookieConsentEnabled: (settings: unknown): boolean =>
    Boolean(entitlementsOf(settings)?.isCookieConsentEnabled),
  isOfflineAllowed: (settings: unknown): boolean => Boolean(entitlementsOf(settings)?.allowOffline),
  cookieConsentDomainId: (settings: unknown): string => entitlementsOf(settings)?.cookieConsentDomainId || '',
};
