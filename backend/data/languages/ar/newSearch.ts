import type { Texts } from '../texts.ts';

export const newSearch: Texts['newSearch'] = {
  note: 'ملاحظة: ',
  oldSearchExpiryPopupDescription: 'اعثر على ما تحتاج إليه أسرع، وبنتائج أفضل.',
  oldSearchExpiryPopupInfo: 'سيختفي البحث القديم قريبًا.',
  oldSearchExpiryPopupTitle: 'جرّب البحث الجديد',
  switchNow: 'انتقل الآن',
};
