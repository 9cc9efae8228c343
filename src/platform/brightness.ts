import { Platform } from 'react-native';

interface Brightness {
  /** 0 to 1, or null where it cannot be read. */
  get(): Promise<number | null>;
  /** Sets the brightness for this app only. Resolves with false if that isn't possible. */
  set(brightness: number): Promise<boolean>;
  /** Ends what `set` has begun. Pass what `get` had answered before. */
  restore(before: number | null): Promise<void>;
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
  restore: async (before) => {
    if (Platform.OS !== 'android') {
      if (before !== null) await brightness.set(before);
      return;
    }
    try {
      // As long as the app has a value of its own, even the old one, the phone's slider does nothing in it.
      await (await import('expo-brightness')).restoreSystemBrightnessAsync();
    } catch {
      // The app's window has gone, and its brightness with it.
    }
  },
};
