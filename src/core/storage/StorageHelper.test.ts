import { execFileSync } from 'node:child_process';
import { expect, it, vi } from 'vitest';
import { buildSettings } from '../../platform/buildSettings';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { decryptWithPassPhrase } from './passPhraseCipher';
import { StorageHelper } from './StorageHelper';

vi.mock('./passPhraseCipher', { spy: true });

const KEY = buildSettings.ENCRYPTION_KEY;
const IV = buildSettings.ENCRYPTION_IV;
const hex = (text: string) => Buffer.from(text, 'latin1').toString('hex');
const openssl = (args: string[], input: string | Buffer) => execFileSync('openssl', args, { input });

it.each([5, '5', null, true, { a: ['ü', '日本'] }, '{"nested":"text"}'])('gives back %j', async (value) => {
  await StorageHelper.setItemPromise('value', value);
  expect(await StorageHelper.getItemPromise('value')).toEqual(value);
  // Copied to another key, the value isn't in the memory cache and has to be decrypted.
  await keyValueStorage.setItem('@KorvalEN:copy', (await keyValueStorage.getItem('@KorvalEN:value')) ?? '');
  expect(await StorageHelper.getItemPromise('copy')).toEqual(value);
});

it('encrypts values in a form that OpenSSL can read', async () => {
  await StorageHelper.setItemPromise('shared', { name: 'Zoë' });
  const stored = (await keyValueStorage.getItem('@KorvalEN:shared')) ?? '';
  const options = [
    'enc',
    '-aes-256-cbc',
    '-md',
    'md5',
    '-base64',
    '-A',
    '-pass',
    `pass:${buildSettings.STORAGE_PASS_PHRASE}`,
  ];
  expect(openssl([...options, '-d'], stored).toString()).toBe('{"name":"Zoë"}');

  await keyValueStorage.setItem('@KorvalEN:shared', openssl(options, '[1,2]').toString());
  expect(await StorageHelper.getItemPromise('shared')).toEqual([1, 2]);
});

it('stores the last of several long values, can read it at once, and drops one that is deleted while it is encrypted', async () => {
  const long = (letter: string) => letter.repeat(50_000);
  const writes = [
    StorageHelper.setItemPromise('long', long('a')),
    StorageHelper.setItemPromise('long', long('ü')),
  ];
  expect(await StorageHelper.getItemPromise('long')).toBe(long('ü'));
  await Promise.all([
    ...writes,
    StorageHelper.setItemPromise('gone', long('b')),
    StorageHelper.deleteItem('gone'),
  ]);
  const stored = (await keyValueStorage.getItem('@KorvalEN:long')) ?? '';
  await keyValueStorage.setItem('@KorvalEN:copy', stored);
  expect(await StorageHelper.getItemPromise('copy')).toBe(long('ü'));
  expect(await StorageHelper.getItemPromise('gone')).toBeNull();
  await Promise.all([
    StorageHelper.setItemPromise('long', long('a')),
    StorageHelper.setItemPromise('long', 'short'),
  ]);
  expect(await StorageHelper.getItemPromise('long')).toBe('short');
});

it('decrypts what an earlier run has stored once, unless it changes', async () => {
  await StorageHelper.setItemPromise('texts', 'old');
  await StorageHelper.setItemPromise('newTexts', 'new');
  const stored = async (key: string) => (await keyValueStorage.getItem(`@KorvalEN:${key}`)) ?? '';
  const decrypt = vi.mocked(decryptWithPassPhrase).mockClear();
  const readTwice = async () => [
    await StorageHelper.getItemPromise('earlier'),
    await StorageHelper.getItemPromise('earlier'),
  ];
  await keyValueStorage.setItem('@KorvalEN:earlier', await stored('texts'));
  expect(await readTwice()).toEqual(['old', 'old']);
  expect(decrypt).toHaveBeenCalledTimes(1);
  await keyValueStorage.setItem('@KorvalEN:earlier', await stored('newTexts'));
  expect(await readTwice()).toEqual(['new', 'new']);
});

it('rejects a value that it cannot read, but gives null at start-up', async () => {
  const seen = vi.fn();
  await keyValueStorage.setItem('@KorvalEN:broken', 'not a stored value');
  await expect(StorageHelper.getItem('broken', seen, seen)).rejects.toThrow();
  expect(seen).not.toHaveBeenCalled();
  expect(await StorageHelper.getItemOrNull('broken')).toBeNull();
});

it.each(['', 'sixteen letters!', 'Grüße, 世界', '{"SERVER":"https://x"}'])(
  'encrypts %j in the form that the back end reads',
  (text) => {
    const encrypted = StorageHelper.getEncryptedValue(KEY, IV, text);
    expect(StorageHelper.getDecryptedValue(KEY, IV, encrypted)).toBe(text);
    const plain = Buffer.from(text);
    const padded = Buffer.concat([plain, Buffer.alloc((16 - (plain.length % 16)) % 16)]);
    const reference = openssl(['enc', '-aes-128-cbc', '-nopad', '-K', hex(KEY), '-iv', hex(IV)], padded);
    expect(encrypted).toBe(reference.toString('base64'));
  },
);
