import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import type { Navigation } from '../core/Navigation';

/** Puts a search field into the header, with `more` parameters, and returns the text last submitted. */
export function useSubmittedSearch(navigation: Navigation, title?: string, more: object = {}): string {
  const [searchText, setSearchText] = useState('');
  const params: { onSubmit?: unknown } | undefined = useContext(NavigationRouteContext)?.params;
  const isHeaderSet = params?.onSubmit === setSearchText;
  // A notification for this open screen replaces its parameters: then the search has to be set again.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the header has no search yet
  useEffect(() => {
    if (isHeaderSet) return;
    navigation.setParams({
      ...more,
      enableSearch: true,
      onSubmit: setSearchText,
      clearSearch: () => setSearchText(''),
      ...(title && { title }),
    });
  }, [isHeaderSet]);
  return searchText;
}
