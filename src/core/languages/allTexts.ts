import { CurrentLanguage } from './CurrentLanguage';
import { english } from './en';
import { layOver } from './languageFiles';

// Whoever imports this can read every text. The language files in use already held those that were missing.
CurrentLanguage.localLanguageFile = english;
const tables = CurrentLanguage.languagesJson;
for (const key of Object.keys(tables)) tables[key] = layOver(english, tables[key]);
