export interface Brightness {
  /** 0 to 1, or null where it cannot be read. */
  get(): Promise<number | null>;
  /** For this app alone; false where it cannot be set. */
  set(brightness: number): Promise<boolean>;
}

/** A browser has no say in it: what uses this goes on without it. */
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
