import type { Texts } from '../texts.ts';

export const passwordReset: Texts['passwordReset'] = {
  passwordReset001: 'تعذّر تغيير كلمة المرور. اطلب رابطًا جديدًا وحاول مرة أخرى.',
};
