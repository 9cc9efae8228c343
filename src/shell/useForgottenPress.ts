import { useEffect, useEffectEvent } from 'react';
import { frontScreen } from '../ui/frontScreen';

/**
 * Calls `forget` if people open another screen while the code of a box that they have asked for is loading:
 * otherwise, the box would open over that screen.
 */
export function useForgottenPress(isLoading: boolean, forget: () => void) {
  const handleLeave = useEffectEvent(forget);
  useEffect(() => {
    if (!isLoading) return;
    const screen = frontScreen.get();
    const stopListening = frontScreen.subscribe(() => {
      if (frontScreen.get() !== screen) handleLeave();
    });
    return () => void stopListening();
  }, [isLoading]);
}
