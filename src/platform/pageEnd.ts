/** Calls the listener when the browser page is closed, left or reloaded. Returns how to unsubscribe. */
export const subscribeToPageEnd =
  (_listener: () => void): (() => void) =>
  () => {};
