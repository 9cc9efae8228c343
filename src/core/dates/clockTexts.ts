const join = (parts: number[]) => parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');

const wholeSeconds = (seconds: number) => Math.max(0, Math.floor(seconds) || 0);

/** Minutes and seconds, even for an hour or more: "04:09", "62:05". */
export function minuteClock(seconds: number): string {
  const time = wholeSeconds(seconds);
  return join([time / 60, time % 60]);
}

/** Minutes and seconds, with the hours once there are any: "04:09", "01:02:05". */
export function hourClock(seconds: number): string {
  const time = wholeSeconds(seconds);
  return time < 3600 ? minuteClock(time) : join([time / 3600, (time % 3600) / 60, time % 60]);
}
