import { createContext } from 'react';

/** True where nothing is loading any more: placeholders below keep their shapes and lie still. */
export const RestingContext = createContext(false);
