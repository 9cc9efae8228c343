import { createContext } from 'react';

/** The route parameters of the signed-in home. */
export const DrawerContext = createContext<{ initialRouteName?: string; [parameter: string]: any }>({});
