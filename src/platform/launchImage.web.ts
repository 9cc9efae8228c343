import type { LaunchImage } from './launchImage';

/** In browsers, the splash screen is part of the HTML page, and disappears when React renders the app. */
export const launchImage: LaunchImage = {
  keep: () => {},
  hide: () => {},
  shownFor: () => {
    const [paint] = performance.getEntriesByName('first-contentful-paint');
    return paint ? performance.now() - paint.startTime : 0;
  },
};
