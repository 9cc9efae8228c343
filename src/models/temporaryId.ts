let last = 0;

/** For what is not stored yet: the current time in milliseconds, moved on where several are made at once. */
export function temporaryId(): number {
  last = Math.max(Date.now(), last + 1);
  return last;
}
