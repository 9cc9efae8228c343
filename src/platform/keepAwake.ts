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
      // The tag was not active.
    }
  },
  /**
   * Restores the screen after other native code has changed it. The system reacts only to the first tag added
   * and the last one removed, so this removes all tags and adds them again.
   */
  renew: async (): Promise<void> => {
    const { activateKeepAwakeAsync, deactivateKeepAwake } = await import('expo-keep-awake');
    const held = [...tags];
    // Start all calls at once: a tag that is turned off between them would be turned on again.
    await Promise.allSettled([
      ...held.map(deactivateKeepAwake),
      ...['renewal', ...held].map((tag) => activateKeepAwakeAsync(tag)),
      deactivateKeepAwake('renewal'),
    ]);
  },
};
