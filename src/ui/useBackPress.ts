import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import { useIsInFront } from './useIsInFront';
import { useLatest } from './useLatest';

/**
 * Returns whether it has handled the press. If not, the handler registered before it is called, and finally
 * the navigator.
 */
export type BackPressHandler = () => boolean | null | undefined;

/**
 * Calls `handler` at Back while the component is mounted and active, and its screen in front. Back is
 * Android's button, in browsers the Escape key and the browser's own button.
 */
export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const handleBackPress = () => isInFront() && handler() === true;
  const latest = useLatest(handleBackPress);
  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => latest.current());
    return () => subscription.remove();
  }, [isActive]);
}

/** Does nothing on phones: the system calls each handler itself. */
export const pressBack = () => false;
