import { useEffect, useState } from 'react';
import { observable } from '../observable';

/** What is mounted of one kind, in the order of mounting. */
export const mountedStack = () => observable<readonly symbol[]>([]);

/** Windows lie on top of each other, and only what the topmost one draws can be seen. */
export function useTopmost(mounted: ReturnType<typeof mountedStack>): boolean {
  const [own] = useState(() => Symbol());
  useEffect(() => {
    mounted.set([...mounted.get(), own]);
    return () => mounted.set(mounted.get().filter((other) => other !== own));
  }, [mounted, own]);
  return mounted.use().at(-1) === own;
}
