import { parseJson } from '../lib/parseJson';
import { ApplicationSettingId } from '../settings/ids';
import type { AppUser } from './types';

export function originOf(url: unknown): string | null {
  if (typeof url !== 'string' || !/^https?:\/\//i.test(url)) return null;
  try {
    return new URL(url).origin;
  } catch {
    return null;
  }
}

const ADDRESS = /https?:\/\/[^\s"'\\<>]+/gi;
/** The origins of all web addresses in a text. */
export const originsIn = (text: string): string[] =>
  (text.match(ADDRESS) ?? []).map(originOf).filter((origin) => origin !== null);

/**
 * Where settings name the organisation's own services and web apps. All other addresses in settings lead to
 * pages of third parties: menu links, banners, partners, help.
 */
const SERVICES: Record<number, string[]> = {
  [ApplicationSettingId.CLIENT_ENTITLEMENTS]: [
    'appEntitlements.assessmentEvaluationWebUrl',
    'appEntitlements.creatorEconomyApiUrl',
    'appEntitlements.eSignatureApiUrl',
    'appEntitlements.moduleBeforeEnrolEvent',
    'appEntitlements.quorbiaWebUrl',
    'appEntitlements.zoomReplayWebUrl',
  ],
  [ApplicationSettingId.SYSTEM_CONFIGURATION]: [
    'coachingConfiguration.coachingWebUrl',
    'contestsConfiguration.contestsWebUrl',
    'ojtConfiguration.ojtWebUrl',
    'peopleEvaluationConfiguration.evaluationsWebUrl',
    'trainingFormsConfiguration.formBuilder.fleMobileWebUrl',
  ],
};

const memberAt = (record: any, path: string) =>
  path.split('.').reduce((value, name) => value?.[name], record);

/** The origins of the services that the organisation's settings name. */
export function originsOfSettings(user: AppUser | null): Set<string> {
  const origins = new Set<string>();
  for (const { settingId, settingValue } of user?.applicationSettings ?? []) {
    const paths = SERVICES[settingId];
    const settings = paths && parseJson(settingValue);
    for (const path of paths ?? []) {
      const origin = originOf(memberAt(settings, path));
      if (origin) origins.add(origin);
    }
  }
  return origins;
}
