import { useEffect, useState } from 'react';
import type { Navigation } from '../../core/Navigation';

interface SubmittedTextOptions {
  navigation: Navigation;
  placeholderText: string;
  /** Title for the header, if it has none yet. */
  title?: string;
}

/** Puts a search field into the header and returns the text last submitted in it. */
export function useSubmittedText({ navigation, placeholderText, title }: SubmittedTextOptions): string {
  const [text, setText] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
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
