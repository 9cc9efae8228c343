import type { ViewProps } from 'react-native';
import { deviceInfo } from '../platform/device';
import { READING_WIDTH } from './columns';

/** The way that this element would scroll, none at its end. */
function wayOf({ scrollTop, scrollHeight, clientHeight }: Element, style: CSSStyleDeclaration, turn: number) {
  // A list that begins at its foot stands on its head.
  const way = new DOMMatrix(style.transform).d < 0 ? -turn : turn;
  const room = way > 0 ? scrollHeight - clientHeight - scrollTop : scrollTop;
  return room > 1 && /auto|scroll/.test(style.overflowY) ? way : 0;
}

/** What a wheel moves that turns over this element. */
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
  // Boxes over the page tell it of their wheel, too.
  if (!isBeside || ctrlKey || !ground.contains(target as Element)) return;
  // The browser does what it can.
  if (findMoving(target as Element, ground, deltaY)) return;
  const moving = findMoving(document.elementFromPoint(middle, clientY), ground, deltaY);
  moving?.element.scrollBy({ top: moving.way });
}

/** For the ground round a column: a mouse wheel moves the list there, too. */
export const scrollsFromBeside = (deviceInfo.isBrowser ? { onWheel } : {}) as ViewProps;
