import { createContext } from 'react';
import type { BuzzTabNames } from './buzzTabs';

export const MultiTypeBuzzTabContext = createContext<BuzzTabNames>({});
