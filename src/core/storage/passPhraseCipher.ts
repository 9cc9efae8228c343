import { cbc } from '@noble/ciphers/aes.js';
import { concatBytes, utf8ToBytes } from '@noble/ciphers/utils.js';
import { md5 } from '@noble/hashes/legacy.js';
import { encryptAes } from '../../platform/aes';
import { fromBase64, toBase64 } from '../../platform/base64';
import { randomBytes } from '../../platform/random';

// The widespread "Salted__" form: eight marker bytes, eight bytes of salt, then AES-256-CBC.
const MARKER = utf8ToBytes('Salted__');
const SALT_LENGTH = 8;
const KEY_LENGTH = 32;
const IV_LENGTH = 16;

function deriveKeyAndIv(passPhrase: string, salt: Uint8Array) {
  const seed = concatBytes(utf8ToBytes(passPhrase), salt);
  let digest = md5(seed);
  let derived = digest;
  while (derived.length < KEY_LENGTH + IV_LENGTH) {
    digest = md5(concatBytes(digest, seed));
    derived = concatBytes(derived, digest);
  }
  return { key: derived.slice(0, KEY_LENGTH), iv: derived.slice(KEY_LENGTH, KEY_LENGTH + IV_LENGTH) };
}

export function encryptWithPassPhrase(text: string, passPhrase: string): string {
  const salt = randomBytes(SALT_LENGTH);
  const { key, iv } = deriveKeyAndIv(passPhrase, salt);
  return toBase64(concatBytes(MARKER, salt, cbc(key, iv).encrypt(utf8ToBytes(text))));
}

/** Encrypts a long text without freezing the screen. */
export async function encryptLongWithPassPhrase(text: string, passPhrase: string): Promise<string> {
  const salt = randomBytes(SALT_LENGTH);
  const { key, iv } = deriveKeyAndIv(passPhrase, salt);
  return toBase64(concatBytes(MARKER, salt, await encryptAes(key, iv, utf8ToBytes(text))));
}

export function decryptWithPassPhrase(stored: string, passPhrase: string): string {
  const bytes = fromBase64(stored);
  const start = MARKER.length + SALT_LENGTH;
  if (bytes.length <= start || MARKER.some((byte, index) => bytes[index] !== byte)) {
    throw new Error('The stored value has an unknown form');
  }
  const { key, iv } = deriveKeyAndIv(passPhrase, bytes.slice(MARKER.length, start));
  return new TextDecoder('utf-8', { fatal: true }).decode(cbc(key, iv).decrypt(bytes.slice(start)));
}
