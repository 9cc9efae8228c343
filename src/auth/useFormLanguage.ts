import { useState } from 'react';

/**
 * The language that the form was begun in. Begun anew in another one, forms that keep what is typed to themselves
 * would lose it, and not hear of what they have asked the server for.
 */
export function useFormLanguage(currentLanguage: string, keepsOwnTexts: boolean) {
  const [language, setLanguage] = useState(currentLanguage);
  if (!keepsOwnTexts && language !== currentLanguage) setLanguage(currentLanguage);
  return language;
}
