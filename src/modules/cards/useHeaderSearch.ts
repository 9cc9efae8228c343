import { useEffect, useState } from 'react';
import type { Navigation } from '../../core/Navigation';

/** Switches on the search in the header of a full-screen list. `searchText` changes with every key. */
export function useHeaderSearch(navigation: Navigation, placeholderText: string) {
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
