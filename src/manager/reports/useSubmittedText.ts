import { useEffect, useState } from 'react';
import type { Navigation } from '../../core/Navigation';

interface SubmittedTextOptions {
  navigation: Navigation;
  placeholderText: string;
  /** For the header, where the opener gave none. */
  title?: string;
}

/** What was last sent off in the search field of the screen's header. */
export function useSubmittedText({ navigation, placeholderText, title }: SubmittedTextOptions): string {
  const [text, setText] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for the header
  useEffect(() => {
    navigation.setParams({
      enableSearch: true,
      placeholderText,
      onSubmit: (submitted = '') => setText(submitted.trim()),
      clearSearch: () => setText(''),
      ...(title && { title }),
    });
  }, []);
  return text;
}
