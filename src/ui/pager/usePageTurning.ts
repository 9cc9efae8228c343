import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PlatformHelper } from '../../core/device/PlatformHelper';

interface PageTurningOptions {
  count: number;
  /** The page shown first. */
  first: number;
  isHorizontal: boolean;
  /** -1 when the next page is to the left, as in right-to-left languages. */
  direction: 1 | -1;
  /** The pager's width, or its height when pages turn vertically. */
  length: number;
  isLooping: boolean;
  bounces: boolean;
  onTurned?: (index: number) => void;
}

const TURN = { duration: 280, easing: Easing.out(Easing.cubic) };
/**
 * A finger or mouse that has moved this many points is swiping, not tapping. In the Android app, tabs around the
 * pager follow a finger from 8 points on.
 */
export const SWIPE_START = PlatformHelper.isAndroidApp() ? 7 : 10;
/** A swipe faster than this, in points a second, turns the page however short it is. */
const FLICK = 400;
const RESISTANCE = 0.3;

/** State and swipe gesture of a pager. `position` counts pages, in a loop also beyond both ends. */
export function usePageTurning(options: PageTurningOptions) {
  const { count, isHorizontal, direction, length, isLooping, bounces, onTurned } = options;
  const last = Math.max(count - 1, 0);
  const [index, setIndex] = useState(() => Math.min(Math.max(options.first, 0), last));
  const [isHeld, setHeld] = useState(false);
  const shown = useRef(index);
  const position = useSharedValue(index);
  const target = useSharedValue(index);

  const settle = (page: number) => {
    const next = count > 0 ? ((page % count) + count) % count : 0;
    if (next === shown.current) return;
    shown.current = next;
    setIndex(next);
    onTurned?.(next);
  };

  const turnTo = (page: number) => {
    'worklet';
    const next = isLooping ? page : Math.min(Math.max(page, 0), last);
    target.set(next);
    // The callback also runs when the next swipe interrupts the animation: the page has been turned anyway.
    position.set(withTiming(next, TURN, () => scheduleOnRN(settle, next)));
  };

  /** Returns false at the end, where there is no page to turn to. */
  const turnBy = (step: number): boolean => {
    const next = target.get() + step;
    if (count < 2 || (!isLooping && (next < 0 || next > last))) return false;
    turnTo(next);
    return true;
  };

  const fitIn = useEffectEvent(() => {
    if (shown.current <= last) return;
    target.set(last);
    position.set(last);
    settle(last);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the number of pages changes
  useEffect(() => fitIn(), [last]);

  const along: [number, number] = [-SWIPE_START, SWIPE_START];
  const gesture = usePanGesture({
    enabled: count > 1,
    maxPointers: 1,
    // Written out one by one: the gesture library doesn't accept options that are spread in.
    activeOffsetX: isHorizontal ? along : undefined,
    activeOffsetY: isHorizontal ? undefined : along,
    failOffsetX: isHorizontal ? undefined : along,
    failOffsetY: isHorizontal ? along : undefined,
    onBegin: () => {
      'worklet';
      scheduleOnRN(setHeld, true);
    },
    onUpdate: (event) => {
      'worklet';
      const moved = isHorizontal ? event.translationX * direction : event.translationY;
      const start = target.get();
      const next = Math.min(Math.max(start - moved / length, start - 1), start + 1);
      const within = isLooping ? next : Math.min(Math.max(next, 0), last);
      position.set(bounces ? within + (next - within) * RESISTANCE : within);
    },
    onDeactivate: (event) => {
      'worklet';
      const moved = isHorizontal ? event.translationX * direction : event.translationY;
      const speed = isHorizontal ? event.velocityX * direction : event.velocityY;
      const isFlick = Math.abs(speed) > FLICK && speed * moved > 0;
      const isFar = Math.abs(moved) > length / 2;
      turnTo(target.get() - (isFlick || isFar ? Math.sign(moved) : 0));
    },
    onFinalize: () => {
      'worklet';
      scheduleOnRN(setHeld, false);
    },
  });

  return { index, position, gesture, isHeld, turnBy };
}
