import { useEffect, useState } from 'react';

/** Switches on the search in the header of a full-screen list. The header tells of every key. */
export function useHeaderSearch(navigation: any, placeholderText: string) {
  const [searchText, setSearchText] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, for the header
  useEffect(() => {
    navigation.setParams({
      enableSearch: true,
      placeholderText,
      searchText: '',
      onChangeText: setSearchText,
      clearSearch: () => {
        setSearchText('');
        navigation.setParams({ searchText: '' });
      },
    });
  }, []);
  return { searchText, setSearchText };
}
