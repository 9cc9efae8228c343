import { type ReactNode, useSyncExternalStore } from 'react';
import { View } from 'react-native';

export const KeyboardRoot = ({ children }: { children: ReactNode }) => children;

/** Browsers keep a page's size and show less of it. */
function coveredHeight(): number {
  const seen = window.visualViewport;
  if (!seen) return 0;
  // What is enlarged by two fingers is no smaller for that, and can be moved about.
  const above = seen.scale > 1 ? 0 : seen.offsetTop;
  return Math.max(0, Math.round(window.innerHeight - seen.height * seen.scale - above));
}

function subscribe(notify: () => void) {
  const seen = window.visualViewport;
  window.addEventListener('resize', notify);
  seen?.addEventListener('resize', notify);
  seen?.addEventListener('scroll', notify);
  return () => {
    window.removeEventListener('resize', notify);
    seen?.removeEventListener('resize', notify);
    seen?.removeEventListener('scroll', notify);
  };
}

/** Measured only when it changes: the browser lays out the whole page for it. */
let covered = coveredHeight();
subscribe(() => {
  covered = coveredHeight();
});

export const useKeyboardHeight = (): number => useSyncExternalStore(subscribe, () => covered);

export function KeyboardSpace({ below, onLayout }: { below: number; onLayout: () => unknown }) {
  return <View onLayout={onLayout} style={{ height: Math.max(0, useKeyboardHeight() - below) }} />;
}

export const windowHeight = (): number => window.innerHeight;

export const focusedField = () => document.querySelector('input:focus, textarea:focus');

/** Here any scroll counts as a drag, also that of a page which makes room for the keyboard. */
export const dismissByDrag = 'none';
export const dismissInForms = 'none';
