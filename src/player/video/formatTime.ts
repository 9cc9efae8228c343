const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** Minutes and seconds, however many: "62:05". */
export function formatTime(seconds: number): string {
  const time = Math.max(0, seconds || 0);
  return `${twoDigits(time / 60)}:${twoDigits(time % 60)}`;
}
