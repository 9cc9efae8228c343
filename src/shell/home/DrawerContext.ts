import { createContext } from 'react';
import type { ParamsOf } from '../routes';

/** The route parameters of the signed-in home. */
export const DrawerContext = createContext<ParamsOf<'DRAWER_HOME_VIEW'>>({});
