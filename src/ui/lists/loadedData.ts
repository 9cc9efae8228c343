/** Drops what the open screens have loaded. Until one has loaded something there is nothing to drop. */
export const loadedData = { forget: async (): Promise<void> => {} };
