const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** "04:09", and from an hour on "01:04:09". */
export function clockText(seconds: number): string {
  const rest = [(seconds % 3600) / 60, seconds % 60];
  return (seconds >= 3600 ? [seconds / 3600, ...rest] : rest).map(twoDigits).join(':');
}
