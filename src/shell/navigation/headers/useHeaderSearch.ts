import { NavigationRouteContext } from '@react-navigation/native';
import { type RefObject, useCallback, useContext, useEffect, useState } from 'react';
import type { Navigation } from '../../../core/Navigation';
import type { StackScreenHeaderHandle } from './StackScreenHeader';

interface HeaderSearchOptions {
  title?: string;
  placeholderText?: string;
  /** `searchText` changes only when the text is submitted, instead of with every key. */
  isSubmitted?: boolean;
  showBetaTag?: boolean;
  headerRef?: RefObject<StackScreenHeaderHandle | null>;
}

/** Puts a search field into the header and returns its text. */
export function useHeaderSearch(
  navigation: Navigation,
  { title, isSubmitted = false, ...more }: HeaderSearchOptions,
) {
  const [searchText, setSearchText] = useState('');
  const search = useCallback(
    (text: string) => setSearchText(isSubmitted ? text.trim() : text),
    [isSubmitted],
  );
  const listener = isSubmitted ? 'onSubmit' : 'onChangeText';
  const params: { onSubmit?: unknown; onChangeText?: unknown } | undefined =
    useContext(NavigationRouteContext)?.params;
  const isHeaderSet = params?.[listener] === search;
  // Whoever opens this screen again may replace its parameters: then the search has to be set again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the header has no search yet
  useEffect(() => {
    if (isHeaderSet) return;
    navigation.setParams({
      ...more,
      enableSearch: true,
      [listener]: search,
      clearSearch: () => setSearchText(''),
      ...(title && { title }),
    });
  }, [isHeaderSet]);
  return { searchText, setSearchText };
}
