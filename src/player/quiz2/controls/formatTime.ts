/** Minutes and seconds: "01:15". */
export function formatTime(seconds: number): string {
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}

export const convertMinutesIntoSeconds = (minutes: number) => minutes * 60;
