const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const VALUES = new Map([...ALPHABET].map((character, index) => [character, index]));

export function toBase64(bytes: Uint8Array): string {
  const parts: string[] = [];
  for (let at = 0; at < bytes.length; at += 3) {
    const [first, second, third] = [bytes[at], bytes[at + 1], bytes[at + 2]];
    parts.push(
      ALPHABET[first >> 2] +
        ALPHABET[((first & 3) << 4) | ((second ?? 0) >> 4)] +
        (second === undefined ? '=' : ALPHABET[((second & 15) << 2) | ((third ?? 0) >> 6)]) +
        (third === undefined ? '=' : ALPHABET[third & 63]),
    );
  }
  return parts.join('');
}

export function fromBase64(text: string): Uint8Array {
  const digits = text.replace(/\s/g, '').replace(/=+$/, '');
  if (digits.length % 4 === 1) throw new Error('The text is not Base64');
  const bytes = new Uint8Array(Math.floor((digits.length * 3) / 4));
  let held = 0;
  let heldBits = 0;
  let at = 0;
  for (const digit of digits) {
    const value = VALUES.get(digit);
    if (value === undefined) throw new Error('The text is not Base64');
    held = ((held << 6) | value) & 0xffff;
    heldBits += 6;
    if (heldBits >= 8) {
      heldBits -= 8;
      bytes[at++] = (held >> heldBits) & 0xff;
    }
  }
  return bytes;
}

export const textToBase64 = (text: string): string => toBase64(new TextEncoder().encode(text));

export const base64ToText = (text: string): string => new TextDecoder().decode(fromBase64(text));
