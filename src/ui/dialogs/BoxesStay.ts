import { createContext } from 'react';

/** Boxes within `true` wait for their answer, whatever is opened meanwhile. */
export const BoxesStay = createContext(false);
