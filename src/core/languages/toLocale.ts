/** The languages whose key on the platform is no locale code. */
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
  // Its texts are written in English; what is signed is film.
  'sgn-in': 'en-IN',
};

export const toLocale = (languageKey: string): string => locales[languageKey] ?? languageKey;
