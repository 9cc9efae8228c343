import { cbc } from '@noble/ciphers/aes.js';

export async function encryptAes(key: Uint8Array, iv: Uint8Array, bytes: Uint8Array): Promise<Uint8Array> {
  // Browsers offer `crypto.subtle` only to pages loaded over HTTPS.
  const subtle = globalThis.crypto?.subtle;
  if (!subtle) return cbc(key, iv).encrypt(bytes);
  const own = await subtle.importKey('raw', key as BufferSource, 'AES-CBC', false, ['encrypt']);
  return new Uint8Array(
    await subtle.encrypt({ name: 'AES-CBC', iv: iv as BufferSource }, own, bytes as BufferSource),
  );
}
