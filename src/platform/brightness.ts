export interface Brightness {
  /** 0 to 1, or null where it cannot be read. */
  get(): Promise<number | null>;
  /** Sets the brightness for this app only. Resolves with false if that isn't possible. */
  set(brightness: number): Promise<boolean>;
}

/** The screen's brightness. Browsers can neither read nor set it, so callers must work without it. */
export const brightness: Brightness = {
  get: async () => {
    try {
      return await (await import('expo-brightness')).getBrightnessAsync();
    } catch {
      return null;
    }
  },
  set: async (value) => {
    try {
      await (await import('expo-brightness')).setBrightnessAsync(value);
      return true;
    } catch {
      return false;
    }
  },
};
