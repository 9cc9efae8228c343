import { useEffect, useState } from 'react';

/** The text that was last sent off in the header's search field. */
export function useSubmittedSearch(navigation: any, title?: string): string {
  const [searchText, setSearchText] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for the header
  useEffect(() => {
    navigation.setParams({
      enableSearch: true,
      onSubmit: setSearchText,
      clearSearch: () => setSearchText(''),
      ...(title && { title }),
    });
  }, []);
  return searchText;
}
