import { type ReactNode, useSyncExternalStore } from 'react';
import { View } from 'react-native';

export const KeyboardRoot = ({ children }: { children: ReactNode }) => children;

/** How much of the page the keyboard covers. Browsers don't resize the page, they show less of it. */
function coveredHeight(): number {
  const seen = window.visualViewport;
  if (!seen) return 0;
  // On a page zoomed with two fingers, the offset comes from moving the page, not from the keyboard.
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

/** Measured only when it changes, because measuring makes the browser lay out the whole page. */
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

/** Not "on-drag": browsers count every scroll as a drag, even one that makes room for the keyboard. */
export const dismissByDrag = 'none';
export const dismissInForms = 'none';
