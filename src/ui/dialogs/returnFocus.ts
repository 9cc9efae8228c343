import { type RefObject, useEffect } from 'react';

function isFocusLost(): boolean {
  const { activeElement, body } = document;
  return !activeElement || activeElement === body || activeElement.closest('[inert]') !== null;
}

/** In a browser, gives the keyboard's focus to an element, unless a control that can be used has it. */
export function takeLostFocus(place: unknown) {
  if (typeof document === 'undefined') return;
  if (isFocusLost()) (place as HTMLElement | null)?.focus({ preventScroll: true });
}

/**
 * Remembers what has the focus in a browser. Call the result to return the focus, unless something else has
 * it by then.
 */
export function rememberFocus(): () => void {
  if (typeof document === 'undefined') return () => {};
  const focused = document.activeElement as HTMLElement | null;
  return () => {
    if (isFocusLost() && focused?.isConnected) focused.focus();
  };
}

/**
 * In browsers, a modal holds the focus until it is unmounted, and then returns it to where it was. This lets
 * the user move the focus elsewhere while the modal fades out, and keeps it there. Call the result after the
 * modal has gone.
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

/**
 * For content that opens within the page, without a modal: it gets the focus, and returns it when it closes.
 */
export function useTakenFocus(isOpen: boolean, place: RefObject<unknown>) {
  useEffect(() => {
    if (!isOpen) return;
    const giveBack = rememberFocus();
    (place.current as Partial<HTMLElement> | null)?.focus?.();
    return giveBack;
  }, [isOpen, place]);
}
