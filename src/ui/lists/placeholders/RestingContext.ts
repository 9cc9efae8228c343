import { createContext } from 'react';

/** True when nothing is loading any more: the placeholders inside keep their shapes, but do not move. */
export const RestingContext = createContext(false);
