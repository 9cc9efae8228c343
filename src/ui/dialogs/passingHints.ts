import type { ReactNode } from 'react';
import { observable } from '../observable';

export interface PassingHint {
  id: string;
  bubble: ReactNode;
  close: () => void;
}

/** Hints that came by themselves. They lie over the screen and leave every touch beside them to it. */
export const passingHints = observable<readonly PassingHint[]>([]);

let closing: ReturnType<typeof setTimeout> | undefined;

/** For the root of each window: a touch anywhere closes the hints, and goes on to what it was meant for. */
export const closesHints = {
  onStartShouldSetResponderCapture() {
    if (passingHints.get().length > 0) {
      closing = setTimeout(() => {
        for (const hint of passingHints.get()) hint.close();
      });
    }
    return false;
  },
};

/** The touch comes down to a bubble after that: it answers presses itself, and must not vanish under the finger. */
export const keepsHints = {
  onStartShouldSetResponderCapture() {
    clearTimeout(closing);
    return false;
  },
};
