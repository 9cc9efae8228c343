/** How much of a widget has to be on screen, and for how long, until it counts as seen. */
export const viewablityConfig = {
  itemVisiblePercentThreshold: 20,
  minimumViewTime: 500,
  waitForInteraction: false,
};
