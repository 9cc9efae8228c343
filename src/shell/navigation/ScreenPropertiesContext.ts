import { createContext } from 'react';

export interface ScreenProperties {
  authToken: string;
  initialUrl: string | null;
}

/** What the start hands to the first screens. */
export const ScreenPropertiesContext = createContext<ScreenProperties>({ authToken: '', initialUrl: null });
