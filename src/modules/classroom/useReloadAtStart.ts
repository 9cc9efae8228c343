import { useEffect, useRef } from 'react';
import type { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { readDate } from '../../models/readDate';
import { useOwedReload } from '../../ui/lists/useOwedReload';
import { useNow } from '../../ui/useNow';

function nextStart(batches: ModuleBatch[]): number {
  const starts = batches
    .flatMap(({ iltBatchSessions }) => iltBatchSessions)
    .map(({ sessionStartDate }) => readDate(sessionStartDate)?.getTime() ?? 0);
  return Math.min(...starts.filter((start) => start > Date.now()));
}

/**
 * Reloads batches as one of their sessions begins: learners wait for its button, and its trainer may have
 * changed the link since the batches were loaded.
 */
export function useReloadAtStart(batches: ModuleBatch[], reload: () => unknown) {
  const noteStart = useOwedReload(reload);
  const next = useNow(() => nextStart(batches));
  const awaited = useRef(next);
  useEffect(() => {
    if (awaited.current <= Date.now()) noteStart();
    awaited.current = next;
  }, [next, noteStart]);
}
