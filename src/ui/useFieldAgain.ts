import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { isComputer } from '../platform/isComputer';
import { useIsInFront } from './useIsInFront';

/**
 * Once a form has been sent and still stands there, a computer's focus is in this field again. On phones, also in their
 * browsers, the keyboard would come with it, over what was said.
 */
export function useFieldAgain(isSending: boolean, field: RefObject<{ focus(): void } | null>) {
  const wasSending = useRef(isSending);
  const isInFront = useIsInFront();
  const follow = useEffectEvent(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (isOver && isComputer() && isInFront()) field.current?.focus();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of the sending matters
  useEffect(() => follow(), [isSending]);
}
