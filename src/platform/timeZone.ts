import { appState } from './appState';

const [FIRST_YEAR, LAST_YEAR] = [1970, 2036];

/**
 * When the device's time zone has changed, the phone's JavaScript engine keeps using the old one for all
 * dates in its cache. That holds a few dozen: asking for more dates makes it read the time zone again.
 */
export const followTimeZone = () =>
  appState.subscribe((state) => {
    if (state !== 'active') return;
    for (let year = FIRST_YEAR; year <= LAST_YEAR; year++) new Date(year, 0).getHours();
  });
