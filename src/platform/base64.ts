/** Bytes per call of `fromCharCode`: passing a whole large file would exceed the stack. */
const MAX_AT_ONCE = 0x8000;

export function toBase64(bytes: Uint8Array): string {
  let binary = '';
  for (let at = 0; at < bytes.length; at += MAX_AT_ONCE) {
    binary += String.fromCharCode(...bytes.subarray(at, at + MAX_AT_ONCE));
  }
  return btoa(binary);
}

/** Throws when the text is not Base64; line breaks and missing padding are fine. */
export const fromBase64 = (text: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(atob(text.replace(/\s/g, '').replace(/=+$/, '')), (character) => character.charCodeAt(0));
