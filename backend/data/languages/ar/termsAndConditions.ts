import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'أوافق',
  acceptAndContinue: 'موافقة ومتابعة',
  declineAndLogout: 'رفض وتسجيل الخروج',
  notSaved: 'تعذّر حفظ موافقتك. سنطلبها منك مجددًا في المرة القادمة.',
  title: 'شروط الاستخدام',
};
