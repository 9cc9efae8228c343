import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';

const PAUSE = 700;

/** The search text from the header, once the learner has stopped typing. */
export function useCollectionSearch(navigation: Navigation): string {
  const title = fillTerms(CurrentLanguage.Language.contentCollection.title);
  const { searchText } = useHeaderSearch(navigation, { title, placeholderText: title });
  const [settled, setSettled] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setSettled(searchText.trim()), searchText ? PAUSE : 0);
    return () => clearTimeout(timer);
  }, [searchText]);
  return settled;
}
