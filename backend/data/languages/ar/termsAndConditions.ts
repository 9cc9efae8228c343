import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'أوافق',
  acceptAndContinue: 'موافقة ومتابعة',
  declineAndLogout: 'رفض وتسجيل الخروج',
  title: 'شروط الاستخدام',
};
