import type { RefObject } from 'react';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { useSoon } from './useSoon';

/**
 * Returns what the send button beside a text field calls. iPhones correct the last word only when the field
 * loses the focus, so there it does first, and `send` runs a moment later.
 */
export function useCorrectedSend(field: RefObject<{ blur(): void } | null>, send: () => void): () => void {
  const sendSoon = useSoon(send);
  return () => {
    if (!PlatformHelper.isIosApp()) {
      send();
      return;
    }
    field.current?.blur();
    sendSoon();
  };
}
