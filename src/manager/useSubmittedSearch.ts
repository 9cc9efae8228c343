import { useEffect, useState } from 'react';

/** The text that was last sent off in the header's search field. `more` are further parameters of that header. */
export function useSubmittedSearch(navigation: any, title?: string, more: object = {}): string {
  const [searchText, setSearchText] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for the header
  useEffect(() => {
    navigation.setParams({
      ...more,
      enableSearch: true,
      onSubmit: setSearchText,
      clearSearch: () => setSearchText(''),
      ...(title && { title }),
    });
  }, []);
  return searchText;
}
