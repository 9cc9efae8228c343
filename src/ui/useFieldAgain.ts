import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { deviceInfo } from '../platform/device';
import { useIsInFront } from './useIsInFront';

/**
 * Once a form has been sent and still stands there, a browser's focus is in this field again. On phones the keyboard
 * would come with it, over what was said.
 */
export function useFieldAgain(isSending: boolean, field: RefObject<{ focus(): void } | null>) {
  const wasSending = useRef(isSending);
  const isInFront = useIsInFront();
  const follow = useEffectEvent(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (isOver && deviceInfo.isBrowser && isInFront()) field.current?.focus();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of the sending matters
  useEffect(() => follow(), [isSending]);
}
