import { layoutDirection } from '../../platform/layoutDirection';
import { pageLanguage } from '../../platform/pageLanguage';
import { restart } from '../../platform/restart';
import { dateLocale } from '../dates/dateLocale';
import { PlatformHelper } from '../device/PlatformHelper';
import { CurrentLanguage } from './CurrentLanguage';
import { LanguageKey } from './LanguageOptions';
import { TERM_MARKER, termTable } from './termTable';
import { toLocale } from './toLocale';
import { syncI18nWithCurrentLanguage, translations } from './translations';

const RTL_LANGUAGES: string[] = [LanguageKey.ARABIC];
const ANDROID_RESTART_DELAY = 500;

export class LocalesHelper {
  static isRTLRestartInProgress = false;

  /** The direction in which the app is laid out now. */
  static isRTL(): boolean {
    return layoutDirection.isRTL();
  }

  /** Whether the app restarts for this language, since it is written in the other direction. */
  static needsRestart = (key: string) => RTL_LANGUAGES.includes(key) !== LocalesHelper.isRTL();

  /** Makes dates and layout follow the current language; a change of direction restarts the app. */
  static checkRTL() {
    const key = CurrentLanguage.languageKey;
    dateLocale.set(key === LanguageKey.ARABIC ? 'ar' : 'en-in');
    pageLanguage.set(toLocale(key));
    const isRTL = RTL_LANGUAGES.includes(key);
    if (!LocalesHelper.needsRestart(key) || LocalesHelper.isRTLRestartInProgress) return;
    layoutDirection.setRTL(isRTL);
    // A browser without storage changes the direction at once: no restart is needed.
    if (isRTL === LocalesHelper.isRTL()) return;
    LocalesHelper.isRTLRestartInProgress = true;
    LocalesHelper.restartApplication();
  }

  static restartApplication() {
    if (PlatformHelper.isiOS()) void restart('restart');
    else setTimeout(() => void restart('restart'), ANDROID_RESTART_DELAY);
  }

  /** Starts the app's scripts again, so that a new theme or edition applies everywhere. */
  static reloadJSContext() {
    void restart('reload');
  }

  static getText(key: string, params: Record<string, unknown> = {}, args: unknown[] = []): string {
    syncI18nWithCurrentLanguage();
    let text = translations.translate(key, params);
    for (const value of args) text = text.replace(/{\d+}/, () => String(value));
    return TERM_MARKER.test(text) ? termTable.curateTerms(text) : text;
  }
}
