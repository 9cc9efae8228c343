/**
 * Holds a name for this window. Resolves to a function that lets go of it, or to null if another window of the
 * same browser holds the name. Phones have only one window.
 */
export const lockForWindow =
  async (_name: string): Promise<(() => void) | null> =>
  () => {};
