import { useCallback, useEffect, useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import type { StackScreenHeaderHandle } from '../../shell/navigation/headers/StackScreenHeader';

/** The search in a screen's header, whose text filters what the screen shows. */
export function useHeaderSearch(navigation: Navigation, title?: string) {
  const [searchText, setSearchText] = useState('');
  const headerRef = useRef<StackScreenHeaderHandle>(null);
  useEffect(() => {
    navigation.setParams({
      ...(title && { title }),
      enableSearch: true,
      placeholderText: CurrentLanguage.Language.peopleAnalytics.searchPlaceholder,
      onChangeText: setSearchText,
      clearSearch: () => setSearchText(''),
      headerRef,
    });
  }, [navigation, title]);

  const onToggleSearch = useCallback((isOpen: boolean) => {
    headerRef.current?.toggleSearch(isOpen);
    // A closed field shows no text: the rows would be short of some for no visible reason.
    if (!isOpen) setSearchText('');
  }, []);
  return { searchText, onToggleSearch };
}
