/**
 * `checkVisibility` is newer than the oldest browsers that the app supports. A screen covered by another one
 * keeps its size, but is styled as hidden.
 */
export const isSeen = (element: Element) =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';
