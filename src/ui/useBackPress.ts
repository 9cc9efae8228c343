import { useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';
import { useIsInFront } from './useIsInFront';

/** Says whether it took the press; what it leaves goes to the handler before it, and at last to the navigator. */
export type BackPressHandler = () => boolean | null | undefined;

/** Hears the back button while mounted, active and in front: Android's, and in browsers Escape and the browser's own. */
export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const hear = () => isInFront() && handler() === true;
  const newest = useRef(hear);
  useEffect(() => {
    newest.current = hear;
  });
  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => newest.current());
    return () => subscription.remove();
  }, [isActive]);
}

/** Phones tell each handler themselves. */
export function listenForBackPress() {}

/** Phones go back in the stack by themselves. */
export function hearBackPressLast(_handler?: BackPressHandler) {}
