export const keepAwake = {
  /** Keeps the screen on until `off` is called with the same tag. */
  on: async (tag = 'screen'): Promise<void> => {
    try {
      await (await import('expo-keep-awake')).activateKeepAwakeAsync(tag);
    } catch {
      // A browser without wake locks lets the screen go dark.
    }
  },
  off: async (tag = 'screen'): Promise<void> => {
    try {
      await (await import('expo-keep-awake')).deactivateKeepAwake(tag);
    } catch {
      // It was not on.
    }
  },
};
