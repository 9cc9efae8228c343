import { useState } from 'react';

/** A press whose work may take a while, and whether it is still under way. */
export function useAwaited(work: () => unknown): [run: () => Promise<void>, isWaiting: boolean] {
  const [isWaiting, setWaiting] = useState(false);
  const run = async () => {
    setWaiting(true);
    try {
      await work();
    } finally {
      setWaiting(false);
    }
  };
  return [run, isWaiting];
}
