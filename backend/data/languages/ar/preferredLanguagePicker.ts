import type { Texts } from '../texts.ts';

export const preferredLanguagePicker: Texts['preferredLanguagePicker'] = {
  message1: 'يبدأ التطبيق من جديد باللغة الجديدة.',
  message2: 'قد يبقى محتوى التعلّم بلغته الأصلية.',
  messageTitle: 'عند تغيير اللغة:',
  title: 'اختر لغتك',
  toolTipInformation: 'هذه لغة القوائم والرسائل. يمكنك تغييرها في أي وقت.',
};
