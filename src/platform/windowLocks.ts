/**
 * Takes the lock of this name for this window. Resolves to a function that releases it, or to null if another
 * window of the same browser holds it. Phones have only one window.
 */
export const lockForWindow =
  async (_name: string): Promise<(() => void) | null> =>
  () => {};
