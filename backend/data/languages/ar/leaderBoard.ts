import type { Texts } from '../texts.ts';

export const leaderBoard: Texts['leaderBoard'] = {
  alert: {
    insufficientPointsToRedeem: 'ليس لديك نقاط كافية للاستبدال بعد.',
  },
  collectPointsAndRedeem: 'اجمع واستبدل',
  conversionText: 'كل نقطة من التعلّم تساوي هنا %conversionFactor%.',
  emptyRanking: 'لا أحد لديه نقاط هنا بعد.',
  failedFetchingUsers: 'تعذّر تحميل لوحة المتصدرين. حاول مرة أخرى.',
  fromPeriod: 'من',
  fromTimePeriod: 'اختيار الشهر',
  myPoints: 'نقاطي',
  pointShort: 'نقطة',
  pointsShort: 'نقطة',
  profileOfUser: 'ملف %userFullName% الشخصي',
  redeem: 'استبدال',
  redemptionFailed: 'تعذّر فتح المكافآت. حاول مرة أخرى.',
  redeemedText: 'تم استبدال',
  scoreInPoints: '%score% نقطة',
  skillsCountForAllTime: 'تُحتسب النقاط حسب {term_skill_short_1} لكل الأوقات.',
  timePeriod: 'الفترة الزمنية',
  title: 'لوحة المتصدرين',
  toPeriod: 'إلى',
  toTimePeriod: 'اختيار الشهر',
  userRankMessage: 'ترتيب %userFullName%: %userRank%.',
};
