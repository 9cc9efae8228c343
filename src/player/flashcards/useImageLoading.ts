import { useState } from 'react';

/** Counts a card's pictures: how many there are, and how many have been loaded. */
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
