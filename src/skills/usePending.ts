import { useState } from 'react';

/** Wraps the handler of a press that may take a while, and returns whether it is still running. */
export function usePending(work: () => unknown): [run: () => Promise<void>, isWaiting: boolean] {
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
