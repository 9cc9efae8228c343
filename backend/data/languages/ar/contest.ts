import type { Texts } from '../texts.ts';

export const contest: Texts['contest'] = {
  title: 'المسابقات',
};
