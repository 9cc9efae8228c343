import { type RefObject, useRef } from 'react';
import { steadyTime } from '../core/dates/measuredTime';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { useSoon } from './useSoon';

/** Milliseconds. The second press of a double tap is faster. */
const DOUBLE_TAP = 500;

/**
 * Returns what the send button beside a text field calls. iPhones correct the last word only when the field
 * loses the focus, so there it does first, and `send` runs a moment later.
 */
export function useCorrectedSend(field: RefObject<{ blur(): void } | null>, send: () => void): () => void {
  const sendSoon = useSoon(send);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    if (!PlatformHelper.isIosApp()) {
      send();
      return;
    }
    // Its touch may begin before `send` has turned the button off, and then counts.
    if (steadyTime() - pressedAt.current < DOUBLE_TAP) return;
    pressedAt.current = steadyTime();
    field.current?.blur();
    sendSoon();
  };
}
