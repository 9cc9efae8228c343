import { useEffect } from 'react';
import type { UnsentResults } from './unsentResults';

const PAUSE = 20_000;

/** While a skills page is open, tries to send the assessment results that the server hasn't taken yet. */
export function useUnsentResults(...kinds: UnsentResults[]) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: `kinds` never change for a page
  useEffect(() => {
    const sendAgain = () => {
      for (const results of kinds) void results.sendAgain();
    };
    sendAgain();
    const timer = setInterval(sendAgain, PAUSE);
    return () => clearInterval(timer);
  }, []);
}
