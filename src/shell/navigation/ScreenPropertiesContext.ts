import { createContext } from 'react';

export interface ScreenProperties {
  authToken: string;
  initialUrl: string | null;
}

/** What the app was started with: the token of a host app, and the link that opened the app. */
export const ScreenPropertiesContext = createContext<ScreenProperties>({ authToken: '', initialUrl: null });
