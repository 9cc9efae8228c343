import type { ReactNode } from 'react';
import { leavingWindows } from '../../platform/leavingWindows';
import { observable } from '../observable';

interface PassingHint {
  id: string;
  bubble: ReactNode;
  close: () => void;
}

/** The open hints that appeared by themselves. They are above the screen; touches beside them reach it. */
export const passingHints = observable<readonly PassingHint[]>([]);

let closing: ReturnType<typeof setTimeout> | undefined;

/**
 * Props for the root view of each window: a touch anywhere closes the hints, and still reaches what it hits.
 */
export const closesHints = {
  onStartShouldSetResponderCapture() {
    leavingWindows.onTouch();
    if (passingHints.get().length > 0) {
      closing = setTimeout(() => {
        for (const hint of passingHints.get()) hint.close();
      });
    }
    return false;
  },
};

/**
 * Props for the bubble of a hint: a touch on it cancels the closing, which the root view has just started.
 * The bubble handles presses itself, and must not disappear under the finger.
 */
export const keepsHints = {
  onStartShouldSetResponderCapture() {
    clearTimeout(closing);
    return false;
  },
};
