import { createContext } from 'react';

/** True while nothing is loading: the placeholders inside keep their shapes, but do not move. */
export const RestingContext = createContext(false);
