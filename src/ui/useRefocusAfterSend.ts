import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { isComputer } from '../platform/isComputer';
import { useIsInFront } from './useIsInFront';

/**
 * Puts the focus back into a field once its form has been sent and is still open. Only on computers: on
 * phones, even in their browsers, the keyboard would open and cover the result.
 */
export function useRefocusAfterSend(isSending: boolean, field: RefObject<{ focus(): void } | null>) {
  const wasSending = useRef(isSending);
  const isInFront = useIsInFront();
  const follow = useEffectEvent(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (isOver && isComputer() && isInFront()) field.current?.focus();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when `isSending` changes
  useEffect(() => follow(), [isSending]);
}
