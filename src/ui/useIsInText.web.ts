/** In browsers, the parts of a text don't change the direction of its line. */
export const useIsInText = (): boolean => false;
