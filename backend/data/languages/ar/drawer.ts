import type { Texts } from '../texts.ts';

export const drawer: Texts['drawer'] = {
  alert: {
    importantUpdate: 'تحديث مهم',
  },
  cannotLogoutText: 'تعذّر تسجيل خروجك. حاول مرة أخرى.',
  changeLanguage: 'تغيير اللغة',
  chatSupport: 'محادثة الدعم',
  chatUnavailable: 'المحادثة غير متاحة في هذا الإصدار من التطبيق.',
  classroomCompletion: 'إكمال {term_classroom_module_1}',
  completedModulesTitle: '{term_module_2} مكتملة',
  defectHistory: 'سجل المخالفات',
  exitAlertMessage: 'هل تريد إغلاق التطبيق؟',
  exploreTitle: 'استكشاف',
  failedFetchingAllUDFs: 'تعذّر تحميل بعض التفاصيل. حاول مرة أخرى.',
  HomeTitle: 'الرئيسية',
  liveEventsTitle: 'فعاليات مباشرة',
  liveNowTitle: 'مباشر الآن',
  logOutElsewhere: 'تم تسجيل دخولك عبر تطبيق آخر. سجّل الخروج من ذلك التطبيق.',
  logoutMessage: 'جارٍ تسجيل الخروج…',
  logoutText: 'تسجيل الخروج',
  moduleTitle: '{term_module_2}',
  peopleAnalyticsTitle: 'تحليلات الفريق',
  profileTitle: 'ملفي الشخصي',
  skillTitle: '{term_skill_full_2}',
  walletTitle: 'المحفظة',
  yourLearningDashboard: 'لوحة التعلّم',
};
