import { type RefObject, useRef } from 'react';
import { monotonicTime } from '../core/dates/measuredTime';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { useThrottled } from './useThrottled';

/** Milliseconds. The second press of a double tap is faster. */
const DOUBLE_TAP = 500;

/**
 * Returns what the send button beside a text field calls. iPhones correct the last word only when the field
 * loses the focus, so there it does first, and `send` runs a moment later.
 */
export function useCorrectedSend(field: RefObject<{ blur(): void } | null>, send: () => void): () => void {
  const sendSoon = useThrottled(send);
  const pressedAt = useRef(Number.NEGATIVE_INFINITY);
  return () => {
    if (!PlatformHelper.isIosApp()) {
      send();
      return;
    }
    // A second press may have begun before `send` turned the button off, and would then count.
    if (monotonicTime() - pressedAt.current < DOUBLE_TAP) return;
    pressedAt.current = monotonicTime();
    field.current?.blur();
    sendSoon();
  };
}
