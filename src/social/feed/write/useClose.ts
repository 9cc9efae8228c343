import { useEffect, useEffectEvent } from 'react';
import type { Navigation } from '../../../core/Navigation';
import { useBackPress } from '../../../ui/useBackPress';

/** The header's cross and the back button leave in the same way. */
export function useClose(navigation: Navigation, close: () => void, isActive = true) {
  const leave = useEffectEvent(close);
  useEffect(() => {
    if (isActive) navigation.setParams({ onClose: () => leave() });
  }, [navigation, isActive]);
  useBackPress(() => {
    close();
    return true;
  }, isActive);
}
