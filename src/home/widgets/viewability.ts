/** A widget counts as seen once so much of it has been on screen for so long. */
export const viewablityConfig = {
  itemVisiblePercentThreshold: 20,
  minimumViewTime: 500,
  waitForInteraction: false,
};
