/** Tells when the page goes: closed, left or loaded anew. An app on a phone has none. The result ends it. */
export const subscribeToPageEnd =
  (_listener: () => void): (() => void) =>
  () => {};
