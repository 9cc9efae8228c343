import { useEffect, useState } from 'react';

const HEADER_STAYS = 3000;

/** Hides the header after some seconds to make room for the questions. With `isFixed`, the header stays. */
export function useHidingHeader(question: number, isFixed: boolean) {
  const [isShown, setIsShown] = useState(true);
  useEffect(() => {
    if (question === 0) setIsShown(true);
  }, [question]);
  useEffect(() => {
    if (question === 0 || isFixed || !isShown) return;
    const timer = setTimeout(() => setIsShown(false), HEADER_STAYS);
    return () => clearTimeout(timer);
  }, [question, isFixed, isShown]);
  return [isShown || isFixed, setIsShown] as const;
}
