const tags = new Set<string>();

export const keepAwake = {
  /** Keeps the screen on until `off` is called with the same tag. */
  on: async (tag = 'screen'): Promise<void> => {
    tags.add(tag);
    try {
      await (await import('expo-keep-awake')).activateKeepAwakeAsync(tag);
    } catch {
      // A browser without wake locks lets the screen go dark.
    }
  },
  off: async (tag = 'screen'): Promise<void> => {
    tags.delete(tag);
    try {
      await (await import('expo-keep-awake')).deactivateKeepAwake(tag);
    } catch {
      // It was not on.
    }
  },
  /** Sets the screen right after other native code has turned it on or off: only a first tag and the last one reach it. */
  renew: async (): Promise<void> => {
    const { activateKeepAwakeAsync, deactivateKeepAwake } = await import('expo-keep-awake');
    const held = [...tags];
    // All in one go: a tag that is given back meanwhile would stay.
    await Promise.allSettled([
      ...held.map(deactivateKeepAwake),
      ...['renewal', ...held].map((tag) => activateKeepAwakeAsync(tag)),
      deactivateKeepAwake('renewal'),
    ]);
  },
};
