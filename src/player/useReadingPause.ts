import { useEffect, useState } from 'react';

const MOMENT = 800;

/**
 * True for a moment after more of a question was revealed: a quick second press on the button that asked for it
 * would lead past it. What was revealed on an earlier visit to the question needs no pause.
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
