import { cbc } from '@noble/ciphers/aes.js';

/** AES-CBC, padded as usual. For long texts: a browser works on them beside the main thread. */
export const encryptAes = async (key: Uint8Array, iv: Uint8Array, bytes: Uint8Array): Promise<Uint8Array> =>
  cbc(key, iv).encrypt(bytes);
