import { AppSwitchDataHelper } from '../editions/AppSwitchDataHelper';
import { unique } from '../services/textFunctions';
import type { StringTable } from './en';
import { firstTexts } from './en/firstTexts';
import { type LanguageOption, LanguageOptions } from './LanguageOptions';
import { TERM_MARKER, termTable } from './termTable';

/** Every text that the app shows, in the language that is current. */
export class CurrentLanguage {
  /** Holds only the texts that are needed before sign-in, until `allTexts` has loaded. */
  static localLanguageFile = firstTexts as StringTable;
  static languagesJson: Record<string, StringTable | undefined> = { en: CurrentLanguage.localLanguageFile };
  static defaultLanguageKey = 'en';
  static currentLanguageKey = 'en';
  private static _isLangSwitchedInLogin = false;

  /** English while the texts of a newly chosen language are still loading. */
  static get Language(): StringTable {
    return (
      CurrentLanguage.languagesJson[CurrentLanguage.currentLanguageKey] ?? CurrentLanguage.defaultLanguage
    );
  }
  static set Language(table: StringTable) {
    CurrentLanguage.languagesJson[CurrentLanguage.currentLanguageKey] = table;
  }

  static get defaultLanguage(): StringTable {
    return (
      CurrentLanguage.languagesJson[CurrentLanguage.defaultLanguageKey] ?? CurrentLanguage.localLanguageFile
    );
  }

  static get languageKey(): string {
    return CurrentLanguage.currentLanguageKey;
  }
  static set languageKey(key: string) {
    CurrentLanguage.currentLanguageKey = key;
  }

  static set setLangSwitchedInLogin(isSwitched: boolean) {
    CurrentLanguage._isLangSwitchedInLogin = isSwitched;
  }
  static get isLangSwitchedInLogin(): boolean {
    return CurrentLanguage._isLangSwitchedInLogin;
  }

  static get preferredLanguageOption(): LanguageOption | undefined {
    return LanguageOptions.languageOptions.find(({ key }) => key === CurrentLanguage.currentLanguageKey);
  }
  static get languageLoginKey(): string {
    return CurrentLanguage.preferredLanguageOption?.key ?? CurrentLanguage.defaultLanguageKey;
  }

  /** Fills the %names% that have a value. Any other per-cent sign stays as it is. */
  static getTemplateString(text: string | null | undefined, values: Record<string, unknown>): string {
    if (!text) return '';
    let filled = '';
    let at = 0;
    let open = text.indexOf('%');
    while (open !== -1) {
      const close = text.indexOf('%', open + 1);
      if (close === -1) break;
      const name = text.slice(open + 1, close);
      if (Object.hasOwn(values, name)) {
        filled += text.slice(at, open) + String(values[name] ?? '');
        at = close + 1;
        open = text.indexOf('%', at);
      } else {
        open = close;
      }
    }
    return filled + text.slice(at);
  }

  /** Fills in the values, and replaces markers such as {term_module_1} with the organisation's own terms. */
  static stringTemplateParser(text: string | null | undefined, values: Record<string, unknown> = {}): string {
    const filled = CurrentLanguage.getTemplateString(text, values);
    return TERM_MARKER.test(filled) ? termTable.curateTerms(filled) : filled;
  }
}

/** The options for these keys, in the same order; keys without an option are skipped. */
export function getRequiredLanguages(keys: readonly string[]): LanguageOption[] {
  const options = new Map(LanguageOptions.languageOptions.map((option) => [option.key, option]));
  return keys.map((key) => options.get(key)).filter((option) => option !== undefined);
}

export const getAvailableLanguagesForEvaluations = () =>
  LanguageOptions.languageOptions.map(({ key, label }) => ({ languageCode: key, languageName: label }));

/** The languages of this edition, or of the client whose configuration was switched in. */
export function getClientLanguages(): string[] {
  let keys: string[];
  if (AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp()) {
    keys = AppSwitchDataHelper.getClientLogoConfig().languages ?? [];
    if (keys[0] === 'null') keys = [];
  } else {
    keys = LanguageOptions.clientLanguages.flatMap(({ clients, languages }) =>
      clients.includes(true) ? languages : [],
    );
  }
  return keys.length > 0 ? keys : LanguageOptions.allLanguageKeys;
}

/** The languages that users can choose. */
export const getLanguages = (): string[] =>
  unique([CurrentLanguage.defaultLanguageKey, ...getClientLanguages()]);
