import type { Texts } from '../texts.ts';

export const passwordReset: Texts['passwordReset'] = {
  passwordReset001: 'تعذّر تغيير كلمة المرور. اطلب رابطًا جديدًا وحاول مرة أخرى.',
  signInFirst:
    'ربما حُفظت كلمة المرور الجديدة بالفعل. جرّب تسجيل الدخول بها أولًا، وإن لم ينجح ذلك فاطلب رابطًا جديدًا.',
};
