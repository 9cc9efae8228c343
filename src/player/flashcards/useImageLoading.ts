import { useState } from 'react';

/** Counts the pictures of a card that are on their way, and those that are there. */
export function useImageLoading() {
  const [totalNoOfItemsToLoad, setToLoad] = useState(0);
  const [totalNoOfItemsLoaded, setLoaded] = useState(0);
  const [callbacks] = useState(() => ({
    onLoadStart: () => setToLoad((count) => count + 1),
    onLoad: () => setLoaded((count) => count + 1),
  }));
  return {
    totalNoOfItemsToLoad,
    totalNoOfItemsLoaded,
    hasAllImagesLoaded: totalNoOfItemsLoaded === totalNoOfItemsToLoad,
    callbacks,
  };
}

export type ImageLoadingCallbacks = ReturnType<typeof useImageLoading>['callbacks'];
