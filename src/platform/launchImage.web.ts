import type { LaunchImage } from './launchImage';

/** The page holds it, and React takes it away. */
export const launchImage: LaunchImage = {
  keep: () => {},
  hide: () => {},
  shownFor: () => {
    const [paint] = performance.getEntriesByName('first-contentful-paint');
    return paint ? performance.now() - paint.startTime : 0;
  },
};
