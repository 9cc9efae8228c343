import { useEffect, useState } from 'react';

const arrived = new WeakMap<() => Promise<unknown>, unknown>();

/** Loads something ahead, so that `useLoaded` has it at once. */
export async function preload<T>(load: () => Promise<T>): Promise<T> {
  const result = await load();
  arrived.set(load, result);
  return result;
}

export const loadedNow = <T>(load: () => Promise<T>) => arrived.get(load) as T | undefined;

/**
 * The result of `load`, once it has arrived. After a failure, the next component that needs it tries again.
 */
export function useLoaded<T>(load: () => Promise<T>, isNeeded = true): T | undefined {
  const [, redraw] = useState(false);
  const result = loadedNow(load);
  const isMissing = isNeeded && result === undefined;
  useEffect(() => {
    if (!isMissing) return;
    let isShown = true;
    preload(load).then(
      () => isShown && redraw(true),
      () => undefined,
    );
    return () => {
      isShown = false;
    };
  }, [load, isMissing]);
  return result;
}
