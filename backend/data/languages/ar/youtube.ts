import type { Texts } from '../texts.ts';

export const youtube: Texts['youtube'] = {
  artifactCompletionMessage: 'شاهد %completionPercentage% بالمئة على الأقل من هذا الفيديو لإكماله.',
  completionMessage: 'شاهد %completionPercentage% بالمئة على الأقل من هذا الفيديو لإكماله.',
  markAsComplete: 'تحديد كمكتمل',
  markingAsComplete: 'جارٍ حفظ تقدّمك…',
  networkError: 'انقطع اتصالك. اتصل بالإنترنت وافتح الفيديو مرة أخرى.',
  reDirectNote: 'شاهد الفيديو هنا. لا يُحتسب وقتك على YouTube في تقدّمك.',
};
