import type { Texts } from '../texts.ts';

export const video: Texts['video'] = {
  auto: 'تلقائي',
  backTen: '10 ثوانٍ للخلف',
  brilliant: 'رائع!',
  doubleTapHint: 'انقر مرتين على الجانبين للانتقال 10 ثوانٍ',
  download: 'تنزيل',
  exitFullScreen: 'الخروج من ملء الشاشة',
  fastForwardInfoForMandatoryAudioActivity:
    'هذا المقطع الصوتي إلزامي، فاستمع إليه كاملًا. الأسئلة التي تتخطاها ستظهر رغم ذلك.',
  fastForwardInfoForMandatoryVideoActivity:
    'هذا الفيديو إلزامي، فشاهده كاملًا. الأسئلة التي تتخطاها ستظهر رغم ذلك.',
  fastForwardInfoForNonMandatoryAudioActivity:
    'يمكنك التقدّم سريعًا في هذا المقطع الصوتي. الأسئلة التي تتخطاها ستظهر رغم ذلك.',
  fastForwardInfoForNonMandatoryVideoActivity:
    'يمكنك التقدّم سريعًا في هذا الفيديو. الأسئلة التي تتخطاها ستظهر رغم ذلك.',
  forwardTen: '10 ثوانٍ للأمام',
  happyLearning: 'تعلّمًا ممتعًا',
  hideControls: 'إخفاء أدوات التحكم',
  normal: 'عادي',
  notTheRightAnswer: 'ليست هذه الإجابة الصحيحة',
  oopsText: 'عفوًا',
  pause: 'إيقاف مؤقت',
  play: 'تشغيل',
  playbackSpeed: 'سرعة التشغيل',
  position: 'الموضع',
  quality: 'الجودة',
  reTakeQuestion: 'الإجابة مرة أخرى',
  reWatchClip: 'المشاهدة مرة أخرى',
  showControls: 'عرض أدوات التحكم',
  thatIsTheRightAnswer: 'هذه هي الإجابة الصحيحة',
  translateHint: 'انقر رمز الكرة الأرضية للغات أخرى',
  unableToLoad: 'تعذّر تحميل الفيديو',
  unableToLoadVideo: 'لا يمكن تشغيل هذا الفيديو.',
  videoPlayBackUnAvailable: 'الفيديو غير متاح',
  videoPlayBackUnAvailableInfo: 'لا يمكن الوصول إلى YouTube من شبكتك، لذلك لا يمكن تشغيل هذا الفيديو.',
  watchRecording: 'مشاهدة تسجيل الجلسة',
};
