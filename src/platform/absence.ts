import { appState } from './appState';

let isAway = false;
let returnedAt = Number.NEGATIVE_INFINITY;

appState.subscribe((state) => {
  if (state === 'background') isAway = true;
  if (state !== 'active' || !isAway) return;
  isAway = false;
  returnedAt = performance.now();
});

/**
 * Whether people have looked at another app since this time (of `performance.now()`). Phones then take the
 * app's network away, and whatever needed it fails, at the latest right after the return.
 */
export const wasAwaySince = (time: number): boolean => isAway || returnedAt >= time;
