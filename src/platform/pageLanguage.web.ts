import type { PageLanguage } from './pageLanguage';

export const pageLanguage: PageLanguage = {
  set: (locale) => {
    document.documentElement.lang = locale;
  },
};
