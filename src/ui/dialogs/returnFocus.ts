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

/**
 * A browser's window holds the focus until it has gone, and then puts it back where it was. While it fades out,
 * whoever goes on elsewhere stays there; the result ends that.
 */
export function freeFocus(box: unknown): () => void {
  if (typeof document === 'undefined') return () => {};
  let chosen = document.activeElement as HTMLElement | null;
  let isPutBack = false;
  const notice = (event: FocusEvent) => {
    event.stopPropagation();
    if ((box as HTMLElement).isConnected) chosen = event.target as HTMLElement;
    else isPutBack = true;
  };
  window.addEventListener('focus', notice, true);
  return () => {
    window.removeEventListener('focus', notice, true);
    if (isPutBack && chosen?.isConnected) chosen.focus({ preventScroll: true });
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
