import type { Texts } from '../texts.ts';

export const contentCollection: Texts['contentCollection'] = {
  collectionEmptyMessage: 'سيظهر المحتوى الجديد هنا.',
  collectionEmptyMessageTitle: 'لا يوجد محتوى في هذه المجموعة بعد',
  filters: {
    status: 'الحالة',
  },
  go1Info: 'هذه المجموعات من مزوّد خارجي.',
  importedCollectionTitle: 'مستوردة',
  importedTooltipInfo: 'مجموعات من مزوّدين خارجيين',
  inHouseCollectionTitle: 'داخلية',
  inHouseTooltipInfo: 'مجموعات أعدّتها مؤسستك',
  noLimitText: 'بلا حد زمني',
  restrictedText: 'غير متاح لك',
  sortKeys: {
    recency: 'أُضيف مؤخرًا',
    sortAtoZ: 'الاسم: من الألف إلى الياء',
    sortZtoA: 'الاسم: من الياء إلى الألف',
    trending: 'رائج',
  },
  startedText: 'تم البدء',
  title: 'مجموعات المحتوى',
};
