import type { Texts } from '../texts.ts';

export const artifact: Texts['artifact'] = {
  addCommentOptional: 'أضف تعليقًا (اختياري)',
  artifactReviewers: '%reviewerText%: %count%',
  awesome: 'أحسنت!',
  completed: 'مكتمل',
  earlyCompletionWarning: {
    article: {
      negative: 'متابعة القراءة',
      positive: 'نعم، انتهيت',
    },
    description: 'قضيت في هذا وقتًا أقل من المعتاد. هل تريد الإنهاء رغم ذلك؟',
    title: 'هل انتهيت بهذه السرعة؟',
  },
  emptyView: {
    noArtefactAvailable: 'لا توجد {term_artefact_2} هنا بعد.',
  },
  failedAddingRateAndComment: 'تعذّر حفظ تقييمك. حاول مرة أخرى.',
  failedLoadingComments: 'تعذّر تحميل التعليقات. حاول مرة أخرى.',
  fetchingView: {
    loadingPodCast: 'جارٍ تحميل البودكاست…',
  },
  finishBtnText: {
    article: 'قرأته',
    podcast: 'استمعت إليه',
    video: 'شاهدته',
  },
  giveYourRating: 'تقييمك',
  hopeYouEnjoyThat: 'نأمل أن يكون قد أعجبك.',
  hrsText: 'س',
  hrText: 'س',
  infoIconModal: {
    article: {
      message: 'عندما تنتهي من القراءة، انقر الزر في الأسفل لإكمال هذا المقال.',
    },
    buttonText: 'فهمت',
    podcast: {
      message: 'عندما تنتهي من الاستماع، انقر الزر في الأسفل لإكمال هذا البودكاست.',
    },
    podcastInfo: {
      message: 'استمع إلى البودكاست، ثم انقر هذا الزر لإكماله.',
    },
    title: 'كيف تُكمل هذا',
    video: {
      message: 'عندما تنتهي من المشاهدة، انقر الزر في الأسفل لإكمال هذا الفيديو.',
    },
    videoInfo: {
      message: 'شاهد الفيديو، ثم انقر هذا الزر لإكماله.',
    },
  },
  loading: 'جارٍ تحميل ال{term_artefact_1}…',
  loadingRatingAndComments: 'جارٍ تحميل التقييمات والتعليقات…',
  loadingRelated: 'جارٍ البحث عن محتوى مشابه…',
  minsText: 'د',
  minText: 'د',
  pausePodcast: 'إيقاف مؤقت',
  playPodcast: 'تشغيل',
  pleaseWait: 'يرجى الانتظار…',
  podcastPosition: 'الموضع في البودكاست',
  ratingAndCommentsTitle: 'التقييمات والتعليقات',
  ratings: 'تقييمات ال{term_artefact_1}',
  relatedTitle: 'محتوى مشابه',
  secsText: 'ث',
  secText: 'ث',
  skillsAndTag: '{term_skill_short_2} ووسوم',
  skipBack: 'الرجوع 10 ثوانٍ',
  skipForward: 'التقدّم 30 ثانية',
  startArtifact: 'هل تريد بدء ال{term_artefact_1}؟',
  thankyouForRating: 'شكرًا على تقييمك.',
};
