import type { ViewProps } from 'react-native';
import { deviceInfo } from '../platform/device';
import { READING_WIDTH } from './columns';

/** How far this element would scroll, with the direction as its sign; 0 when it has reached its end. */
function wayOf({ scrollTop, scrollHeight, clientHeight }: Element, style: CSSStyleDeclaration, turn: number) {
  // An inverted list is drawn upside down, so the wheel has to move it the other way.
  const way = new DOMMatrix(style.transform).d < 0 ? -turn : turn;
  const room = way > 0 ? scrollHeight - clientHeight - scrollTop : scrollTop;
  return room > 1 && /auto|scroll/.test(style.overflowY) ? way : 0;
}

/** Finds the element that a mouse wheel scrolls when it turns over `over`. */
function findMoving(over: Element | null, ground: Element, turn: number) {
  for (let element = over; element && element !== ground; element = element.parentElement) {
    const way =
      element.scrollHeight > element.clientHeight && wayOf(element, getComputedStyle(element), turn);
    if (way) return { element, way };
  }
}

function onWheel({ currentTarget, target, clientX, clientY, deltaY, ctrlKey }: WheelEvent) {
  const ground = currentTarget as Element;
  const { left, width } = ground.getBoundingClientRect();
  const middle = left + width / 2;
  const isBeside = Math.abs(clientX - middle) > READING_WIDTH / 2;
  // React also passes on the wheel events of dialogs over the page, whose elements are outside `ground`.
  if (!isBeside || ctrlKey || !ground.contains(target as Element)) return;
  // The browser scrolls this by itself.
  if (findMoving(target as Element, ground, deltaY)) return;
  const moving = findMoving(document.elementFromPoint(middle, clientY), ground, deltaY);
  moving?.element.scrollBy({ top: moving.way });
}

/** For the empty area around a column: a mouse wheel scrolls the column's list there, too. */
export const scrollsFromBeside = (deviceInfo.isBrowser ? { onWheel } : {}) as ViewProps;
