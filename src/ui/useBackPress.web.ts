import { useEffect } from 'react';
import type { BackPressHandler } from './useBackPress';
import { useIsInFront } from './useIsInFront';
import { useLatest } from './useLatest';

const handlers: (() => boolean)[] = [];

/** Calls the handlers, the last one first, until one of them has handled the press. */
export const pressBack = () => [...handlers].reverse().some((handler) => handler());

function handleEscape(event: KeyboardEvent) {
  // While a word is being composed, as in Japanese, Escape discards it. Safari shows this only by the key
  // code.
  if (event.key !== 'Escape' || event.isComposing || event.keyCode === 229 || event.defaultPrevented) return;
  if (pressBack()) event.preventDefault();
}

// In the capture phase, because text fields stop the events of their keys.
document.addEventListener('keydown', handleEscape, true);

export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const handleBackPress = () => isInFront() && handler() === true;
  const latest = useLatest(handleBackPress);
  useEffect(() => {
    if (!isActive) return;
    const press = () => latest.current();
    handlers.push(press);
    return () => {
      handlers.splice(handlers.indexOf(press), 1);
    };
  }, [isActive]);
}
