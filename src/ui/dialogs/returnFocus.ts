import { type RefObject, useEffect } from 'react';

/** Remembers what has the keyboard focus in a browser; the result gives it back, unless it went elsewhere since. */
export function rememberFocus(): () => void {
  if (typeof document === 'undefined') return () => {};
  const focused = document.activeElement as HTMLElement | null;
  return () => {
    const { activeElement, body } = document;
    const isLost = !activeElement || activeElement === body || activeElement.closest('[inert]');
    if (isLost && focused?.isConnected) focused.focus();
  };
}

/** For what opens within the page, without a window of its own. */
export function useTakenFocus(isOpen: boolean, place: RefObject<unknown>) {
  useEffect(() => {
    if (!isOpen) return;
    const giveBack = rememberFocus();
    (place.current as Partial<HTMLElement> | null)?.focus?.();
    return giveBack;
  }, [isOpen, place]);
}
