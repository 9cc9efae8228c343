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

// Links of the landing page and of the menu lead to outside pages, not to the organisation's services.
const SETTINGS_WITHOUT_SERVICES: number[] = [
  ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION,
  ApplicationSettingId.MORE_OPTIONS_MENU_VALUE,
];

/** The servers that the organisation's own settings name. */
export function originsOfSettings(user: AppUser | null): Set<string> {
  const origins = new Set<string>();
  for (const { settingId, settingValue } of user?.applicationSettings ?? []) {
    if (SETTINGS_WITHOUT_SERVICES.includes(settingId) || typeof settingValue !== 'string') continue;
    for (const origin of originsIn(settingValue)) origins.add(origin);
  }
  return origins;
}
