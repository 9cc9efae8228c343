import { useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/** Says whether it took the press; what it leaves goes to the handler before it, and at last to the navigator. */
export type BackPressHandler = () => boolean | null | undefined;

/** Hears the back button while mounted and active: Android's, and in browsers Escape and the browser's own. */
export function useBackPress(handler: BackPressHandler, isActive = true) {
  const newest = useRef(handler);
  useEffect(() => {
    newest.current = handler;
  });
  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => newest.current() === true);
    return () => subscription.remove();
  }, [isActive]);
}

/** Phones tell each handler themselves. */
export function listenForBackPress() {}
