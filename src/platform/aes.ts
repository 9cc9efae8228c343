import { cbc } from '@noble/ciphers/aes.js';

/** Encrypts with AES-CBC and standard padding. Meant for long texts: browsers do this off the main thread. */
export const encryptAes = async (key: Uint8Array, iv: Uint8Array, bytes: Uint8Array): Promise<Uint8Array> =>
  cbc(key, iv).encrypt(bytes);
