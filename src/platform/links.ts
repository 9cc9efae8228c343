import { clearInitialURL, getLinkingURL } from 'expo-linking';
import { Linking } from 'react-native';

export interface Links {
  /** Hands the address to the browser or the app that owns it; false when none takes it. */
  open(url: string): Promise<boolean>;
  canOpen(url: string): Promise<boolean>;
  openSettings(): Promise<void>;
  /** The link that started the app, or null. */
  getLaunchUrl(): Promise<string | null>;
  /** After this a restart of the app's code no longer follows the launch link. */
  forgetLaunchUrl(): void;
  /** Hears links that arrive while the app runs; the result ends it. */
  subscribe(listener: (url: string) => void): () => void;
}

export const links: Links = {
  open: (url) =>
    Linking.openURL(url).then(
      () => true,
      () => false,
    ),
  canOpen: (url) => Linking.canOpenURL(url).catch(() => false),
  openSettings: () => Linking.openSettings(),
  getLaunchUrl: async () => getLinkingURL(),
  forgetLaunchUrl: () => clearInitialURL(),
  subscribe: (listener) => {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
};
