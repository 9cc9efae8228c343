import { useEffect } from 'react';
import { observable } from './observable';

const heights = observable<readonly { height: number }[]>([]);

/** How much of the screen's foot a bar takes up that has to stay within reach: notices stand above it. */
export const footBarHeight = { use: () => heights.use().at(-1)?.height ?? 0 };

/** Keeps notices above the bar of the screen in front; 0 while there is none. */
export function useFootBar(height: number) {
  useEffect(() => {
    if (height === 0) return;
    const own = { height };
    heights.set([...heights.get(), own]);
    return () => heights.set(heights.get().filter((other) => other !== own));
  }, [height]);
}
