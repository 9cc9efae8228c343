import { appState } from './appState';

const [FIRST_YEAR, LAST_YEAR] = [1970, 2036];

/**
 * After a journey a phone's engine goes on with the old time zone for every date that it remembers, and it remembers
 * a few dozen: asked for more of them than that, it looks at the zone again.
 */
export const followTimeZone = () =>
  appState.subscribe((state) => {
    if (state !== 'active') return;
    for (let year = FIRST_YEAR; year <= LAST_YEAR; year++) new Date(year, 0).getHours();
  });
