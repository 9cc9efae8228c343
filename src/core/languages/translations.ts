import { CurrentLanguage } from './CurrentLanguage';

const PLACEHOLDER = /{{\s*(\w+)\s*}}/g;

const find = (table: unknown, key: string): unknown =>
  key.split('.').reduce<any>((group, name) => group?.[name], table);

/** Looks texts up by a dotted key that is only known at run time. */
export const translations = {
  language: 'en',
  resources: {} as Record<string, unknown>,

  translate(key: string, params: Record<string, unknown> = {}): string {
    const own = find(translations.resources[translations.language], key);
    const text = own ?? find(CurrentLanguage.defaultLanguage, key);
    if (typeof text !== 'string') return '';
    return text.replace(PLACEHOLDER, (marker, name: string) => String(params[name] ?? marker));
  },
};

export function syncI18nWithCurrentLanguage() {
  translations.language = CurrentLanguage.languageKey;
  translations.resources[translations.language] = CurrentLanguage.Language;
}
