import type { Texts } from '../texts.ts';

export const PIIDataProtection: Texts['PIIDataProtection'] = {
  fullInformation:
    'يرجى عدم كتابة أو إرفاق بيانات شخصية، مثل العناوين أو أرقام الهواتف أو بيانات الهوية أو الحسابات البنكية، سواء كانت لك أو لغيرك. فقد يرى الآخرون ما تشاركه هنا.',
  infoShort: 'يرجى عدم مشاركة بيانات شخصية هنا.',
  PIIData: 'بياناتي الشخصية',
  title: 'حماية البيانات الشخصية',
};
