import type { Texts } from '../texts.ts';

export const codePush: Texts['codePush'] = {
  tuvessaUpdateAvailableMessage: 'حسّنّا التطبيق. حدّثه للحصول على الإصدار الجديد.',
  appUpToDate: 'لديك أحدث إصدار.',
  later: 'لاحقًا',
  newUpdateAvailable: 'يتوفر تحديث جديد',
  progressPercentage: 'اكتمل %percentage%',
  refreshNow: 'التحديث الآن',
  update: 'تحديث',
  updateAvailable: 'يتوفر تحديث',
  updateAvailableMessage: 'إصدار جديد من التطبيق جاهز. لن يستغرق الأمر سوى لحظة.',
  updateNow: 'التحديث الآن',
  updating: 'جارٍ التحديث…',
};
