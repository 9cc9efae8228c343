import { Platform } from 'react-native';

interface ScreenCapture {
  /** Lets screenshots and screen recordings be taken. */
  allow(): Promise<void>;
  prevent(): Promise<void>;
}

/** A browser cannot prevent capture: there both do nothing. */
export const screenCapture: ScreenCapture = {
  allow: async () => {
    if (Platform.OS === 'web') return;
    await (await import('expo-screen-capture')).allowScreenCaptureAsync();
  },
  prevent: async () => {
    if (Platform.OS === 'web') return;
    const { allowScreenCaptureAsync, preventScreenCaptureAsync } = await import('expo-screen-capture');
    // On Android, this counts for one window only, and the package ignores a second call. If the app has got
    // a new window since, capture has to be allowed first: only then is it prevented again.
    // Seen with expo-screen-capture 58.0.
    const allowing = Platform.OS === 'android' ? allowScreenCaptureAsync() : undefined;
    await Promise.all([allowing, preventScreenCaptureAsync()]);
  },
};
