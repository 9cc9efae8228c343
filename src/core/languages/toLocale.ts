/** Locale codes of the languages whose key on the platform isn't one. */
const locales: Record<string, string> = {
  'in-tl': 'ta',
  'in-mr': 'mr',
  'in-hi': 'hi',
  'in-tel': 'te',
  'in-gj': 'gu',
  'in-oa': 'or',
  'in-ka': 'kn',
  'in-ben': 'bn',
  'in-mal': 'ml',
  'bh-ind': 'id',
  'bh-my': 'ms',
  ch: 'zh-Hans',
  jp: 'ja',
  // Indian Sign Language: its texts are English, only its videos are signed.
  'sgn-in': 'en-IN',
};

export const toLocale = (languageKey: string): string => locales[languageKey] ?? languageKey;
