import type { Texts } from '../texts.ts';

export const theme: Texts['theme'] = {
  darkMode: 'Mode sombre',
  lightMode: 'Mode clair',
};
