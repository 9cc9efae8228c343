import { useEffect, useState } from 'react';

/** `isRunning` is true for the given time after `start`. */
export function useCoolDown(milliseconds: number) {
  const [isRunning, setRunning] = useState(false);
  useEffect(() => {
    if (!isRunning) return;
    const timer = setTimeout(() => setRunning(false), milliseconds);
    return () => clearTimeout(timer);
  }, [isRunning, milliseconds]);
  return { isRunning, start: () => setRunning(true) };
}
