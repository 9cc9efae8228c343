import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import type { Navigation } from '../core/Navigation';

/** The text that was last sent off in the header's search field. `more` are further parameters of that header. */
export function useSubmittedSearch(navigation: Navigation, title?: string, more: object = {}): string {
  const [searchText, setSearchText] = useState('');
  const params: { onSubmit?: unknown } | undefined = useContext(NavigationRouteContext)?.params;
  const isHeaderSet = params?.onSubmit === setSearchText;
  // A notice that leads to a screen which is open already gives it parameters anew, without these.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each header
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
