import { parseJson } from '../lib/parseJson';
import { ApplicationSettingId, ApplicationSettingValueType } from './ids';
import { settingText } from './settingText';

interface SettingLookup {
  configuration: any;
  /** The path of the setting: member names joined by dots. */
  key: string;
  defaultValue?: any;
  typeOfValue?: number;
  searchValue?: string;
}

/** Parsed settings of the current user; emptied when somebody signs in. */
const cache = new Map<string, unknown>();

function source(name: string, settingId: number, member?: string): any {
  if (cache.has(name)) return cache.get(name);
  const text = settingText(settingId);
  if (typeof text !== 'string' || text === '') return null;
  const parsed = parseJson(text);
  const value = (member ? parsed?.[member] : parsed) ?? null;
  cache.set(name, value);
  return value;
}

const isAvailable = (settingId: number) => settingText(settingId) !== '';

export const settingsReader = {
  isApplicationConfigurationApplicable(lookup: SettingLookup): any {
    const { configuration, key, defaultValue = false, searchValue } = lookup;
    const typeOfValue = lookup.typeOfValue ?? ApplicationSettingValueType.bool;
    let value = configuration;
    for (const name of key.split('.'))
      value = value === null || value === undefined ? undefined : value[name];
    if (value === undefined) value = defaultValue;
    if (typeOfValue !== ApplicationSettingValueType.bool) return value;
    if (searchValue === undefined) return value === true;
    if (!value) return value;
    return typeof value.includes === 'function' && value.includes(searchValue);
  },

  get appEntitlements() {
    return source('appEntitlements', ApplicationSettingId.CLIENT_ENTITLEMENTS, 'appEntitlements');
  },
  get webEntitlements() {
    return source('webEntitlements', ApplicationSettingId.CLIENT_ENTITLEMENTS, 'webEntitlements');
  },
  get landingPageWidgetConfiguration() {
    return source('landingPage', ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION);
  },
  get systemConfiguration() {
    return source('system', ApplicationSettingId.SYSTEM_CONFIGURATION);
  },
  get peopleEvaluationConfiguration() {
    return settingsReader.systemConfiguration;
  },
  get skillScoreConfiguration() {
    return source('skillScore', ApplicationSettingId.SKILL_SCORE_CONFIGURATION);
  },
  get securitySettings() {
    return source('security', ApplicationSettingId.SECURITY_SETTINGS);
  },
  get leaderboardConfiguration() {
    return source('leaderboard', ApplicationSettingId.LEADERBOARD_CONFIGURATION);
  },
  get moduleConfiguration() {
    return source('module', ApplicationSettingId.MODULES_CONFIGURATION);
  },

  get isAppEntitlementsAvailable() {
    return isAvailable(ApplicationSettingId.CLIENT_ENTITLEMENTS);
  },
  get isWebEntitlementsAvailable() {
    return isAvailable(ApplicationSettingId.CLIENT_ENTITLEMENTS);
  },
  get isLandingPageWidgetConfigurationAvailable() {
    return isAvailable(ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION);
  },
  get isSystemConfigurationAvailable() {
    return isAvailable(ApplicationSettingId.SYSTEM_CONFIGURATION);
  },
  get isSkillScoreConfigurationAvailable() {
    return isAvailable(ApplicationSettingId.SKILL_SCORE_CONFIGURATION);
  },

  resetApplicationSettings() {
    cache.clear();
  },
};
