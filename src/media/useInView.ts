import { NavigationContext } from '@react-navigation/native';
import { createContext, useCallback, useContext, useSyncExternalStore } from 'react';

/** Told by a pager to what its pages hold. */
export const PageInView = createContext(true);

/** False while another screen lies over this one, or the pager around it shows another page. */
export function useInView(): boolean {
  const navigation = useContext(NavigationContext);
  const follow = useCallback(
    (notify: () => void) => {
      const ends = [navigation?.addListener('focus', notify), navigation?.addListener('blur', notify)];
      return () => {
        for (const end of ends) end?.();
      };
    },
    [navigation],
  );
  const isFocused = useSyncExternalStore(follow, () => navigation?.isFocused() ?? true);
  return useContext(PageInView) && isFocused;
}
