/** Whether a file could not be written because the device is full. */
export const isDiskFull = (failure: unknown): boolean => String(failure).includes('No space left on device');
