import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { urlPart } from '../../core/lib/urlPart';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';

export interface ExtraLink {
  key: string;
  name: string;
  url: string;
  canOpenInAppBrowser: boolean;
  canOpenInWebView: boolean;
}

/** Fills {0} to {3}, each once. */
function fillPlaceholders(url: string): string {
  const { userId, userName, dbPointer } = AppHelper.getAppUser();
  const values = [userId, userName, dbPointer, AppHelper.retrieveUserToken()];
  return values.reduce<string>(
    (filled, value, index) => filled.replace(`{${index}}`, () => urlPart(value ?? '')),
    url,
  );
}

function isFor(contexts: number[] | undefined): boolean {
  const { allowedContexts } = AppHelper.getAppUser();
  return !contexts?.length || contexts.some((context) => allowedContexts.includes(context));
}

/** The links that the organisation adds to the menu, for this person and platform. */
export function extraLinks(): ExtraLink[] {
  if (!ApplicationSettingsHelper.moreOptionsMenuNeeded) return [];
  return ApplicationSettingsHelper.moreOptionsMenuValue.flatMap((item) => {
    const url: string = (PlatformHelper.isiOS() ? item.iosUrl : item.androidUrl) ?? '';
    if (!url.trim() || !isFor(item.applicableContexts)) return [];
    return {
      key: String(item.optionId),
      name: item[`text-${CurrentLanguage.languageKey}`] || item.text,
      url: item.applyStandardParams === true ? fillPlaceholders(url) : url,
      canOpenInAppBrowser: item.openInIFrame === true,
      canOpenInWebView: item.canOpenInWebView === true,
    };
  });
}
