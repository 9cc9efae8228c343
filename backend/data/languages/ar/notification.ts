import type { Texts } from '../texts.ts';

export const notification: Texts['notification'] = {
  alert: {
    clearAllNotification: 'هل تريد حذف كل إشعاراتك؟',
    deleteMessage: 'هل تريد حذف هذا الإشعار؟',
    moduleUnEnrolledMessage: 'أُلغي تسجيلك في %moduleName%.',
  },
  approvedText: 'تمت الموافقة',
  batchDeletedMessage: 'تم إلغاء ال{term_batch_1} في %moduleName%.',
  clearAll: 'مسح الكل',
  declinedText: 'تم الرفض',
  emptyDescription: 'ستظهر أخبار تعلّمك هنا.',
  emptyTitle: 'لا جديد الآن',
  notificationWithCount: 'الإشعارات (%count%)',
  reporteeText: 'المرؤوس',
  title: 'الإشعارات',
};
