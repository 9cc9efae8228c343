import { createContext } from 'react';

/**
 * Boxes inside a provider with `true` stay open until they are answered, even when a notification opens
 * another screen.
 */
export const BoxesStay = createContext(false);
