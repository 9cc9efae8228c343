import { useEffect, useState } from 'react';
import { observable } from '../observable';

/** All mounted components of one kind, in the order of mounting. */
export const mountedStack = () => observable<readonly symbol[]>([]);

function useMounted(mounted: ReturnType<typeof mountedStack>, counts = true) {
  const [own] = useState(() => Symbol());
  useEffect(() => {
    if (!counts) return;
    mounted.set([...mounted.get(), own]);
    return () => mounted.set(mounted.get().filter((other) => other !== own));
  }, [mounted, own, counts]);
  return { own, all: mounted.use() };
}

/**
 * Whether the calling component was mounted last of its kind. Each open window has its own hosts for alerts
 * and notices, and only those of the topmost window are visible.
 */
export function useTopmost(mounted: ReturnType<typeof mountedStack>): boolean {
  const { own, all } = useMounted(mounted);
  return all.at(-1) === own;
}

/** Whether none is left of those that counted before the calling component did. */
export function useIsFirst(mounted: ReturnType<typeof mountedStack>, counts: boolean): boolean {
  const { own, all } = useMounted(mounted, counts);
  return all[0] === own;
}
