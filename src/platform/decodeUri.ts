/** Decodes an address. One that was cut off or never encoded is returned unchanged. */
export function decodeUri(text: string, decode = decodeURIComponent): string {
  try {
    return decode(text);
  } catch {
    return text;
  }
}
