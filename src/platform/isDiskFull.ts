/** Whether a file could not be written because the device is full, or the browser's share of it. */
export const isDiskFull = (failure: unknown): boolean =>
  /No space left on device|QuotaExceededError/.test(String(failure));
