import { type ComponentRef, type RefObject, useRef } from 'react';
import type { View } from 'react-native';
import { useBrowserEvent } from '../../media/useBrowserEvent';

/** A wheel that has rested for so long starts a new turn; before, it is the trackpad running out. */
const WHEEL_REST = 150;

/** Whether something between the pointer and the area still has a way to go in that direction. */
function canScrollWithin(area: Element, target: Element | null, distance: number): boolean {
  for (let element = target; element && element !== area; element = element.parentElement) {
    const { scrollTop, scrollHeight, clientHeight } = element;
    // The list of cards itself is the one that snaps.
    if (scrollHeight <= clientHeight + 1 || getComputedStyle(element).scrollSnapType !== 'none') continue;
    if (!/auto|scroll/.test(getComputedStyle(element).overflowY)) continue;
    if (distance < 0 ? scrollTop > 0 : scrollTop + clientHeight < scrollHeight - 1) return true;
  }
  return false;
}

/** In a browser one turn of the wheel is one card: a notch alone would only move the list and let it snap back. */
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
