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
    // Clear the text when the field closes, or it would go on filtering the rows unseen.
    if (!isOpen) setSearchText('');
  }, []);
  return { searchText, onToggleSearch };
}
