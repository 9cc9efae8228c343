import { CurrentLanguage } from './CurrentLanguage';
import { english } from './en';
import { layOver } from './languageFiles';

// Importing this file makes all texts available, not only those before sign-in. Language tables that were
// built earlier get the English texts that they lack.
CurrentLanguage.localLanguageFile = english;
const tables = CurrentLanguage.languagesJson;
for (const key of Object.keys(tables)) tables[key] = layOver(english, tables[key]);
