import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readList, readRecords, readText } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';

export interface ExtraLink {
  key: string;
  name: string;
  url: string;
  canOpenInAppBrowser: boolean;
  canOpenInWebView: boolean;
}

/** Replaces {0} to {3} once each: the user's id, user name and organisation, and the access token. */
function fillPlaceholders(url: string): string {
  const { userId, userName, dbPointer } = AppHelper.getAppUser();
  const values = [userId, userName, dbPointer, AppHelper.retrieveUserToken()];
  return values.reduce<string>(
    (filled, value, index) => filled.replace(`{${index}}`, () => urlPart(value ?? '')),
    url,
  );
}

function isFor(contexts: number[]): boolean {
  const { allowedContexts } = AppHelper.getAppUser();
  return contexts.length === 0 || contexts.some((context) => allowedContexts.includes(context));
}

/** The organisation's own links for the menu, as far as they are meant for this person and platform. */
export function extraLinks(): ExtraLink[] {
  if (!ApplicationSettingsHelper.moreOptionsMenuNeeded) return [];
  const links: unknown = ApplicationSettingsHelper.moreOptionsMenuValue;
  return readRecords(typeof links === 'string' ? parseJson(links) : links).flatMap((item, index) => {
    const url = readText(PlatformHelper.isiOS() ? item.iosUrl : item.androidUrl);
    const name = readText(item[`text-${CurrentLanguage.languageKey}`]) || readText(item.text);
    if (!name.trim() || !url.trim() || !isFor(readList(item.applicableContexts))) return [];
    return {
      key: String(item.optionId ?? index),
      name,
      url: item.applyStandardParams === true ? fillPlaceholders(url) : url,
      canOpenInAppBrowser: item.openInIFrame === true,
      canOpenInWebView: item.canOpenInWebView === true,
    };
  });
}
