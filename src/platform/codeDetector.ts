/** Phones read codes by themselves. */
export const prepareCodeDetector = async (): Promise<void> => undefined;
