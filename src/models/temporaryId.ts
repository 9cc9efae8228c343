let lastTime = 0;
let repeats = 0;

/** For what is not stored yet: the current time in milliseconds, moved on where several are made at once. */
export function temporaryId(): number {
  const now = Date.now();
  repeats = now === lastTime ? repeats + 1 : 0;
  lastTime = now;
  return now + repeats;
}
