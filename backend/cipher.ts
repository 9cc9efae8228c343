import { createCipheriv, createDecipheriv } from 'node:crypto';
import { badRequest } from './router.ts';
import { settings } from './settings.ts';

const keys = () =>
  [
    'aes-128-cbc',
    Buffer.from(settings.ENCRYPTION_KEY, 'latin1'),
    Buffer.from(settings.ENCRYPTION_IV, 'latin1'),
  ] as const;

/** AES-CBC padded with zero bytes, in Base64: the form in which the app sends and expects secrets. */
export function encrypt(text: string): string {
  const plain = Buffer.from(text);
  const padded = Buffer.alloc(Math.ceil(plain.length / 16) * 16);
  plain.copy(padded);
  const cipher = createCipheriv(...keys()).setAutoPadding(false);
  return Buffer.concat([cipher.update(padded), cipher.final()]).toString('base64');
}

export function decrypt(text: string): string {
  try {
    const decipher = createDecipheriv(...keys()).setAutoPadding(false);
    const plain = Buffer.concat([decipher.update(Buffer.from(text, 'base64')), decipher.final()]);
    return plain.toString().replace(/\0+$/, '');
  } catch {
    throw badRequest('The encrypted value cannot be read.');
  }
}
