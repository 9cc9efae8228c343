import { cbc } from '@noble/ciphers/aes.js';
import { fromBase64, toBase64 } from '../../platform/base64';

// Encrypts texts that editions and the back end exchange: AES-128-CBC with an explicit key, padded with zero
// bytes, and only the ciphertext in Base64.
const BLOCK = 16;

const latin1 = (text: string) => Uint8Array.from(text, (character) => character.charCodeAt(0));

export function getEncryptedValue(key: string, iv: string, text: string): string {
  const plain = new TextEncoder().encode(text);
  if (plain.length === 0) return '';
  const padded = new Uint8Array(Math.ceil(plain.length / BLOCK) * BLOCK);
  padded.set(plain);
  return toBase64(cbc(latin1(key), latin1(iv), { disablePadding: true }).encrypt(padded));
}

export function getDecryptedValue(key: string, iv: string, text: string): string {
  const bytes = fromBase64(text);
  if (bytes.length === 0) return '';
  const padded = cbc(latin1(key), latin1(iv), { disablePadding: true }).decrypt(bytes);
  let end = padded.length;
  while (end > 0 && padded[end - 1] === 0) end--;
  return new TextDecoder('utf-8', { fatal: true }).decode(padded.subarray(0, end));
}
