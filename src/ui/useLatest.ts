import { type RefObject, useEffect, useRef } from 'react';

/**
 * The latest value, for what runs outside a render: timers, gestures, listeners. Effects take
 * `useEffectEvent`.
 */
export function useLatest<Value>(value: Value): RefObject<Value> {
  const newest = useRef(value);
  useEffect(() => {
    newest.current = value;
  });
  return newest;
}
