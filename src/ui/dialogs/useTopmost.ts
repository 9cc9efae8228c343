import { useEffect, useState } from 'react';
import { WINDOW_CLOSES } from '../../platform/leavingWindows';
import { observable } from '../observable';

/** All mounted components of one kind, in the order of mounting. */
export const mountedStack = () => observable<readonly symbol[]>([]);

/**
 * Whether the calling component was mounted last of its kind. Each open window has its own hosts for alerts
 * and notices, and only those of the topmost window are visible.
 */
export function useTopmost(mounted: ReturnType<typeof mountedStack>): boolean {
  const [own] = useState(() => Symbol());
  useEffect(() => {
    mounted.set([...mounted.get(), own]);
    return () => mounted.set(mounted.get().filter((other) => other !== own));
  }, [mounted, own]);
  return mounted.use().at(-1) === own;
}

/**
 * Whether all windows that counted before the calling one have gone, including those that are still closing.
 */
export function useIsFirst(mounted: ReturnType<typeof mountedStack>, counts: boolean): boolean {
  const [own] = useState(() => Symbol());
  useEffect(() => {
    if (!counts) return;
    mounted.set([...mounted.get(), own]);
    return () => {
      const closing = Symbol();
      mounted.set(mounted.get().map((other) => (other === own ? closing : other)));
      setTimeout(() => mounted.set(mounted.get().filter((other) => other !== closing)), WINDOW_CLOSES);
    };
  }, [mounted, own, counts]);
  return mounted.use()[0] === own;
}
