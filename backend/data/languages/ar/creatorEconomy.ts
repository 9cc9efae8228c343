import type { Texts } from '../texts.ts';

export const creatorEconomy: Texts['creatorEconomy'] = {
  ABOUTME: 'نبذة عني',
  connections: 'المتابعة',
  creatorSpotlight: 'مبدعون في الواجهة',
  exploreCreators: 'تعرّف على المبدعين',
  follow: 'متابعة',
  following: 'أتابعهم',
  LATER: 'لاحقًا',
  noDesc: 'لم يكتب هذا المبدع شيئًا عن نفسه بعد.',
  noRatings: 'لا توجد تقييمات بعد',
  noResultsFound: 'لا يوجد مبدعون يناسبون هذه التصفية.',
  notFollowing: 'لا أتابعهم',
  rateThisModule: 'قيّم هذه الوحدة',
  ratingDesc: 'يساعد تقييمك المبدع والمتعلّمين الآخرين.',
  ratingHeader: 'هل أعجبك؟',
  SUBMIT: 'إرسال',
  unfollow: 'إلغاء المتابعة',
  widgetDesc: 'أشخاص يشاركون ما يعرفون. تابع من يعجبك.',
  widgetHeader: 'مبدعونا',
};
