import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether no other screen lies over the one around this. */
export function useScreenInFront(): boolean {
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
  return useSyncExternalStore(follow, () => navigation?.isFocused() ?? true);
}
