/** `checkVisibility` is newer than the browsers that the app is built for. A covered screen is drawn, but hidden. */
export const isSeen = (element: Element) =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';
