import { useWindowDimensions } from 'react-native';
import { Easing, type SharedValue, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { useInsets } from '../../../ui/useInsets';
import { usePageWidth } from '../../../ui/usePageWidth';

export const HEADER = 80;
export const FOOTER = 160;
/** Height of the header, the launch pad and the space around them. */
const BESIDES_LEVELS = 170;
/** Wait before a movement, so that the learner sees what it reacts to. */
export const START_DELAY = 200;
export const THIRD_TIME = 200;
export const CIRCLE_TIME = 500;

/** The sizes that make all levels fit on the screen. */
export function useLadderSize(highest: number) {
  const { height } = useWindowDimensions();
  const width = usePageWidth();
  const { top, bottom } = useInsets();
  const skyHeight = height - FOOTER - bottom;
  return {
    width,
    top,
    bottom,
    skyHeight,
    rowHeight: Math.max(skyHeight - top - BESIDES_LEVELS, 0) / highest,
  };
}

export interface LadderPath {
  /** How many thirds of a level are filled, and how many circles lit. */
  thirds: SharedValue<number>;
  circles: SharedValue<number>;
}

/**
 * Fills one part after another, from the bottom up. The delay includes the time of parts that are already
 * full.
 */
function fillUp(value: SharedValue<number>, to: number, time: number, delay: number) {
  const from = value.get();
  if (to <= from) return;
  const motion = { duration: time * (to - from), easing: Easing.linear };
  value.set(withDelay(delay + time * from, withTiming(to, motion)));
}

export function useLadderPath() {
  const thirds = useSharedValue(0);
  const circles = useSharedValue(0);
  const fill = (course: { filledThirds: number; litCircles: number }, delay: number) => {
    fillUp(thirds, course.filledThirds, THIRD_TIME, delay);
    fillUp(circles, course.litCircles, CIRCLE_TIME, delay);
  };
  return { thirds, circles, fill };
}
