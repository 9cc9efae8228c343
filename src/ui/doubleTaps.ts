import type { GestureResponderEvent } from 'react-native';
import { frontPage, frontScreen } from './frontScreen';

/** React Native's elements have these DOM properties on phones, too. */
type Control = Pick<Element, 'textContent' | 'getBoundingClientRect'>;

const QUICK = 450;
const SAME_PLACE = 20;

const distance = (first: { x: number; y: number }, second: { x: number; y: number }) =>
  Math.hypot(first.x - second.x, first.y - second.y);

function readTap({ nativeEvent, currentTarget }: GestureResponderEvent, label: string | undefined) {
  // Phones send a touch, browsers a click. `detail` is 0 if a key or a screen reader caused the click.
  const { pageX, pageY, timestamp, timeStamp, detail, pointerType } = (nativeEvent ?? {}) as Partial<
    GestureResponderEvent['nativeEvent'] & PointerEvent
  >;
  if (pageX === undefined || pageY === undefined || detail === 0 || pointerType === 'mouse') return;
  const control = currentTarget as unknown as Control;
  return {
    place: { x: pageX, y: pageY },
    // When the finger was lifted: the app may have been busy since then.
    time: timestamp ?? timeStamp ?? 0,
    control,
    frame: control.getBoundingClientRect(),
    name: label ?? control.textContent,
    screen: frontScreen.get(),
    page: frontPage.get(),
  };
}

type Tap = NonNullable<ReturnType<typeof readTap>>;

/** Whether the control is still where it was pressed. One that has gone has no size. */
function isInPlace({ control, frame }: Tap) {
  const now = control.getBoundingClientRect();
  return now.width > 0 && distance(now, frame) < SAME_PLACE;
}

let last: Tap | undefined;

/**
 * Whether this is the second half of a double tap whose first half has brought another control under the
 * finger, as when a row goes and the next one moves up. Where nothing has moved, quick taps are meant.
 */
export function isStrayTap(event: GestureResponderEvent, label: string | undefined): boolean {
  const tap = readTap(event, label);
  if (!tap) return false;
  const isStray =
    last !== undefined &&
    tap.control !== last.control &&
    tap.time - last.time < QUICK &&
    distance(tap.place, last.place) < SAME_PLACE &&
    // People press "Next" again on purpose, even where each card or tab has its own.
    (tap.page !== last.page || (tap.name !== last.name && (tap.screen !== last.screen || !isInPlace(last))));
  if (!isStray) last = tap;
  return isStray;
}
