import { type ComponentRef, useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { useKeyboardHeight, windowHeight } from '../platform/keyboard';
import { observable } from './observable';
import { useIsBoxShown } from './useIsBoxShown';
import { useScreenInFront } from './useScreenInFront';

interface Bar {
  current: ComponentRef<typeof View> | null;
}

/** A gap of this height below a bar has room for a notice, so the bar does not push it up. */
const NOTICE_ROOM = 120;
/** How long bars may slide, in milliseconds: after that they are measured again. */
const SLIDE_TIME = 400;

const bars = observable<readonly Bar[]>([]);

/** How far the keyboard and the bars above it reach up from the bottom of the window. */
function heightAbove(keyboard: number): number {
  const foot = windowHeight();
  const edges = bars
    .get()
    .flatMap(({ current }) => current?.getBoundingClientRect() ?? [])
    .filter(({ height }) => height > 0)
    .sort((one, other) => other.bottom - one.bottom);
  const height = edges.reduce(
    (reached, { top, bottom }) =>
      foot - bottom < reached + NOTICE_ROOM ? Math.max(reached, foot - top) : reached,
    keyboard,
  );
  // On a phone in landscape, a sheet may leave no room above it: a notice there would be out of sight.
  return keyboard > 0 ? height : Math.min(height, foot - NOTICE_ROOM);
}

/** How far above the bottom of the window a notice has to appear, so that it covers no buttons. */
export function useRoomForBars(isNeeded: boolean): number {
  const keyboard = useKeyboardHeight();
  const shown = bars.use();
  const [height, setHeight] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: measures again whenever a bar changes
  useLayoutEffect(() => {
    if (!isNeeded) return;
    const measure = () => setHeight(heightAbove(keyboard));
    measure();
    const timer = setTimeout(measure, SLIDE_TIME);
    return () => clearTimeout(timer);
  }, [isNeeded, keyboard, shown]);
  return height;
}

/**
 * Registers a bar that notices must not cover: they appear above it while its screen is in front or, with `isInBox`,
 * while the box around it is shown.
 */
export function useBottomBar(isShown = true, isInBox = false) {
  const ref = useRef<ComponentRef<typeof View>>(null);
  const isInFront = useScreenInFront();
  const isBoxShown = useIsBoxShown();
  const counts = isShown && (isInBox ? isBoxShown : isInFront);
  useEffect(() => {
    if (!counts) return;
    bars.set([...bars.get(), ref]);
    return () => bars.set(bars.get().filter((other) => other !== ref));
  }, [counts]);
  return { ref, onLayout: () => bars.set([...bars.get()]) };
}
