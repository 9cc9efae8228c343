import { readId } from './readValues';

/** Compares ids, which may be numbers or texts; other people's devices may send anything. */
export const isSameId = (first: unknown, second: unknown) =>
  Boolean(readId(first)) && String(first) === String(readId(second));
