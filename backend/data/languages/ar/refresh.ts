import type { Texts } from '../texts.ts';

export const refresh: Texts['refresh'] = {
  refreshBanner: 'ما تراه هنا قد يعود إلى ما قبل {0}. حدّثه لترى الأحدث.',
  refreshButton: 'تحديث',
  refreshMessage: 'ليفتح أسرع، يحتفظ التطبيق لمدة {0} بما حمّله. حدّث الآن لترى الأحدث.',
  refreshTitle: 'هل تريد عرض الأحدث؟',
  refreshToolTip: 'يمكنك التحديث مرة أخرى بعد {time} ثانية.',
};
