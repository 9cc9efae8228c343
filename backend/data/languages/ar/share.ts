import type { Texts } from '../texts.ts';

export const share: Texts['share'] = {
  chatSent: 'أُرسلت الرسالة',
  copyLinkFailure: 'لا يوجد رابط للمشاركة بعد.',
  copyLinkSuccess: 'تم نسخ الرابط',
  creationBuzzFailure: 'تعذّرت المشاركة في {term_buzz_1}. حاول مرة أخرى.',
  forwardMessageFailure: 'تعذّر تحميل محادثاتك. حاول مرة أخرى.',
  selectOptionToShare: 'اختر من تريد أن تشارك معه.',
  shareArtifact: 'أفادني هذا المحتوى (%artifactType%). ألقِ نظرة عليه.',
  shareExternal: 'المشاركة خارج التطبيق',
  shareModule: 'أفادني هذا المحتوى ({term_module_1}). ألقِ نظرة عليه.',
  shareOnBuzz: 'المشاركة في {term_buzz_1}',
  shareOnChat: 'المشاركة في محادثة',
  shareOnLinkedIn: 'المشاركة على LinkedIn',
};
