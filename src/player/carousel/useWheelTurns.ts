import { type ComponentRef, type RefObject, useRef } from 'react';
import type { View } from 'react-native';
import { useBrowserEvent } from '../../ui/useBrowserEvent';

/**
 * A trackpad keeps sending wheel events after the fingers have left it. Only after a pause this long, in
 * milliseconds, does a new turn begin.
 */
const WHEEL_REST = 150;

/** Whether an element under the pointer can itself scroll further in this direction. */
function canScrollWithin(area: Element, target: Element | null, distance: number): boolean {
  for (let element = target; element && element !== area; element = element.parentElement) {
    const { scrollTop, scrollHeight, clientHeight } = element;
    // Skip the carousel's own list, the only one that snaps.
    if (scrollHeight <= clientHeight + 1 || getComputedStyle(element).scrollSnapType !== 'none') continue;
    if (!/auto|scroll/.test(getComputedStyle(element).overflowY)) continue;
    if (distance < 0 ? scrollTop > 0 : scrollTop + clientHeight < scrollHeight - 1) return true;
  }
  return false;
}

/**
 * Moves one card for each turn of a mouse wheel. Without this, a small turn would scroll a little and snap
 * back.
 */
export function useWheelTurns(
  area: RefObject<ComponentRef<typeof View> | null>,
  onTurn: (step: 1 | -1) => void,
) {
  const lastWheel = useRef(0);
  useBrowserEvent(area, 'wheel', (event) => {
    const { deltaY, timeStamp, target, currentTarget } = event;
    if (event.defaultPrevented || event.ctrlKey || Math.abs(deltaY) <= Math.abs(event.deltaX)) return;
    if (canScrollWithin(currentTarget as Element, target as Element, deltaY)) return;
    event.preventDefault();
    const hasRested = timeStamp - lastWheel.current > WHEEL_REST;
    lastWheel.current = timeStamp;
    if (hasRested) onTurn(deltaY > 0 ? 1 : -1);
  });
}
