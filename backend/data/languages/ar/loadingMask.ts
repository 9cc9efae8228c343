import type { Texts } from '../texts.ts';

export const loadingMask: Texts['loadingMask'] = {
  activities: 'جارٍ التحميل…',
  changeLanguage: 'جارٍ تغيير اللغة…',
  fetchingAV: 'جارٍ وصل الصوت والفيديو…',
  offlineNotAvailable: 'هذا غير متاح دون اتصال. اتصل بالإنترنت.',
  readThisCourseIn: 'اختيار لغة ال{term_module_1}',
  sendingOtp: 'جارٍ إرسال الرمز…',
};
