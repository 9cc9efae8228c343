import { type ComponentRef, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { useKeyboardHeight, windowHeight } from '../platform/keyboard';
import { observable } from './observable';
import { useScreenInFront } from './useScreenInFront';

interface Bar {
  current: ComponentRef<typeof View> | null;
}

/** No notice fits in below a bar that stands this high. */
const GAP = 120;
/** By then, what slides has come to rest. */
const SETTLED = 400;

const bars = observable<readonly Bar[]>([]);

/** Bars stand on the foot of the window, on the keyboard or on one another. */
function heightAbove(keyboard: number): number {
  const foot = windowHeight();
  const edges = bars
    .get()
    .flatMap(({ current }) => current?.getBoundingClientRect() ?? [])
    .filter(({ height }) => height > 0)
    .sort((one, other) => other.bottom - one.bottom);
  return edges.reduce(
    (height, { top, bottom }) => (foot - bottom < height + GAP ? Math.max(height, foot - top) : height),
    keyboard,
  );
}

/** How high a notice has to stand, so that all that people may want to press stays free. */
export function useRoomForBars(isNeeded: boolean): number {
  const keyboard = useKeyboardHeight();
  const shown = bars.use();
  const [height, setHeight] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is measured anew whenever a bar changes
  useLayoutEffect(() => {
    if (!isNeeded) return;
    const measure = () => setHeight(heightAbove(keyboard));
    measure();
    const timer = setTimeout(measure, SETTLED);
    return () => clearTimeout(timer);
  }, [isNeeded, keyboard, shown]);
  return height;
}

/** For a bar that has to stay within reach: notices stand above it while its screen is in front. */
export function useFootBar(isShown = true) {
  const ref = useRef<ComponentRef<typeof View>>(null);
  const isInFront = useScreenInFront();
  const counts = isShown && isInFront;
  useEffect(() => {
    if (!counts) return;
    bars.set([...bars.get(), ref]);
    return () => bars.set(bars.get().filter((other) => other !== ref));
  }, [counts]);
  return { ref, onLayout: () => bars.set([...bars.get()]) };
}
