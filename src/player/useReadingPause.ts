import { useEffect, useState } from 'react';

const MOMENT = 800;

/**
 * True for a moment after more of a question was revealed. Buttons ignore presses then, because a quick
 * second press would skip what has just appeared. Returns false for a question that was revealed on an
 * earlier visit.
 */
export function useReadingPause(revealed: number, question?: string | number): boolean {
  const [seen, setSeen] = useState({ revealed, question });
  const isNew = seen.question === question && revealed > seen.revealed;
  useEffect(() => {
    const note = () => setSeen({ revealed, question });
    if (!isNew) {
      note();
      return;
    }
    const timer = setTimeout(note, MOMENT);
    return () => clearTimeout(timer);
  }, [revealed, question, isNew]);
  return isNew;
}
