import { useCallback, useRef } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import type { StackScreenHeaderHandle } from '../../shell/navigation/headers/StackScreenHeader';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';

/** The search in a screen's header, whose text filters what the screen shows. */
export function useAnalyticsSearch(navigation: Navigation, title?: string) {
  const headerRef = useRef<StackScreenHeaderHandle>(null);
  const { searchText, setSearchText } = useHeaderSearch(navigation, {
    title,
    placeholderText: CurrentLanguage.Language.peopleAnalytics.searchPlaceholder,
    headerRef,
  });

  const onToggleSearch = useCallback(
    (isOpen: boolean) => {
      headerRef.current?.toggleSearch(isOpen);
      // Clear the text when the field closes; otherwise, it would keep filtering the rows unseen.
      if (!isOpen) setSearchText('');
    },
    [setSearchText],
  );
  return { searchText, onToggleSearch };
}
