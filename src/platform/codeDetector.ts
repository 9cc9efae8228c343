/** Phones need no preparation: the system itself reads codes. */
export const prepareCodeDetector = async (): Promise<void> => undefined;
