import { useEffect } from 'react';
import type { KeptResults } from './keptResults';

const PAUSE = 20_000;

/** Sends again what the server has not taken yet, for as long as a page of skills is open. */
export function useKeptResults(...kinds: KeptResults[]) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page has its kinds for good
  useEffect(() => {
    const sendAgain = () => {
      for (const results of kinds) void results.sendAgain();
    };
    sendAgain();
    const timer = setInterval(sendAgain, PAUSE);
    return () => clearInterval(timer);
  }, []);
}
