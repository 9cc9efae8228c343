let last = 0;

/**
 * An id for something that the server hasn't stored yet: the current time in milliseconds, or the next free
 * number.
 */
export function temporaryId(): number {
  last = Math.max(Date.now(), last + 1);
  return last;
}
