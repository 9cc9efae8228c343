import { type ReactElement, useEffect, useState } from 'react';

/** Phones would open their keyboard for these. */
const TEXT_FIELD = 'input, textarea, [contenteditable]';

/** Boxes have theirs. A list under a screen may have been scrolled half out of view, and stays where it stood. */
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

/** A web page keeps the focus while another screen covers it: the next key would press what nobody sees. */
function leaveFrame() {
  if (typeof document === 'undefined') return;
  const { activeElement } = document;
  if (activeElement?.matches('iframe')) (activeElement as HTMLElement).blur();
}

function Screen({ children }: { children: ReactElement }) {
  // Before the screen is drawn: it may have a field that takes the focus.
  const [giveBack] = useState(rememberControl);
  useEffect(() => {
    leaveFrame();
    return giveBack;
  }, [giveBack]);
  return children;
}

/** A stack's `screenLayout`: whoever goes back in a browser finds the keyboard's focus where it was. */
export const focusKept = ({ children }: { children: ReactElement }) => <Screen>{children}</Screen>;
