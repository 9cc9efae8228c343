import { useEffect, useState } from 'react';

const arrived = new WeakMap<() => Promise<unknown>, unknown>();

/** Fetches ahead: `useLoaded` then has it at once. */
export async function preload<T>(load: () => Promise<T>): Promise<void> {
  arrived.set(load, await load());
}

/** What `load` brings, once it is there. A failed load is tried again by whoever asks next. */
export function useLoaded<T>(load: () => Promise<T>, isNeeded = true): T | undefined {
  const [, redraw] = useState(false);
  const result = arrived.get(load) as T | undefined;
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
