/** An address that was cut short or never encoded is taken as it stands. */
export function decodeUri(text: string, decode = decodeURIComponent): string {
  try {
    return decode(text);
  } catch {
    return text;
  }
}
