import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'أوافق',
  title: 'شروط الاستخدام',
};
