import { type ReactElement, useEffect, useState } from 'react';

/** Text fields don't get the focus back, because phones would open their keyboard. */
const TEXT_FIELD = 'input, textarea, [contenteditable]';

/**
 * Remembers the focused control. The returned function focuses it again, unless something else has the focus
 * by then. It does not scroll, so that lists stay where they were.
 */
function rememberControl(): () => void {
  if (typeof document === 'undefined') return () => {};
  const focused = document.activeElement as HTMLElement | null;
  if (!focused || focused.matches(TEXT_FIELD)) return () => {};
  return () => {
    const { activeElement, body } = document;
    const isLost = !activeElement || activeElement === body;
    if (isLost && focused.isConnected) focused.focus({ preventScroll: true });
  };
}

/** An embedded page keeps the focus when a screen covers it: keys would press what nobody sees. */
function leaveFrame() {
  if (typeof document === 'undefined') return;
  const { activeElement } = document;
  if (activeElement?.matches('iframe')) (activeElement as HTMLElement).blur();
}

function Screen({ children }: { children: ReactElement }) {
  // Remember the control before the new screen renders, because one of its fields may take the focus.
  const [giveBack] = useState(rememberControl);
  useEffect(() => {
    leaveFrame();
    return giveBack;
  }, [giveBack]);
  return children;
}

/** A stack's `screenLayout`: after going back in a browser, the keyboard focus is where it was. */
export const withRestoredFocus = ({ children }: { children: ReactElement }) => <Screen>{children}</Screen>;
