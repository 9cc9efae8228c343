import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the screen around a component is in front; re-renders when that changes. */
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
