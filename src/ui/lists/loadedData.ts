/**
 * `forget` drops the data of the open screens. `queryClient.ts` replaces it when the first screen loads data:
 * before that, there is nothing to drop.
 */
export const loadedData = { forget: async (): Promise<void> => {} };
