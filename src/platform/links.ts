import { clearInitialURL, getLinkingURL } from 'expo-linking';
import { Linking } from 'react-native';

export interface Links {
  /** Hands the address to the browser or the app that owns it; false when none takes it. */
  open(url: string): Promise<boolean>;
  canOpen(url: string): Promise<boolean>;
  openSettings(): Promise<void>;
  /** The link that started the app, or null. */
  getLaunchUrl(): Promise<string | null>;
  /** Makes a restart of the app's code ignore the launch link. */
  forgetLaunchUrl(): void;
  /** Calls the listener for links that arrive while the app runs. Returns a function that unsubscribes. */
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
