import { Platform } from 'react-native';

export interface ScreenCapture {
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
    await (await import('expo-screen-capture')).preventScreenCaptureAsync();
  },
};
