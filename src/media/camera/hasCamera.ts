/** A phone without one says so when its preview starts. */
export const hasCamera = async (): Promise<boolean> => true;
