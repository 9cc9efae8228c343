import { useState } from 'react';

/**
 * The language that a login form is drawn in, for use as its `key`. Forms that hold typed texts in their own
 * state keep their first language: drawn anew, they would lose the texts and the replies to their requests.
 */
export function useFormLanguage(currentLanguage: string, keepsOwnTexts: boolean) {
  const [language, setLanguage] = useState(currentLanguage);
  if (!keepsOwnTexts && language !== currentLanguage) setLanguage(currentLanguage);
  return language;
}
