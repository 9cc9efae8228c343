import { useEffect, useState } from 'react';

const arrived = new WeakMap<() => Promise<unknown>, unknown>();

/** Fetches ahead: whoever needs it later has it at once. */
export async function preload<T>(load: () => Promise<T>): Promise<T> {
  const result = await load();
  arrived.set(load, result);
  return result;
}

export const loadedNow = <T>(load: () => Promise<T>) => arrived.get(load) as T | undefined;

/** What `load` brings, once it is there. A failed load is tried again by whoever asks next. */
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
