import type { Texts } from '../texts.ts';

export const theme: Texts['theme'] = {
  darkMode: 'الوضع الداكن',
  lightMode: 'الوضع الفاتح',
};
