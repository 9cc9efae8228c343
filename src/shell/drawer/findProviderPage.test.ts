import { beforeEach, expect, test, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { textToBase64 } from '../../core/lib/base64';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { findProviderPage } from './findProviderPage';

const tokenKey = StorageHelper.keys.keyHelmetAdherenceToken;
const tokenUntil = (exp?: number) => `head.${textToBase64(JSON.stringify({ exp }))}.sign`;
const now = Math.floor(Date.now() / 1000);

let fields: unknown;

beforeEach(async () => {
  signInWith({}, { userId: 7, userName: 'anna+b' });
  await StorageHelper.deleteItem(tokenKey);
  fields = [{ fieldId: 15, fieldName: 'Site', fieldValue: '' }];
  vi.stubGlobal(
    'fetch',
    vi.fn(async (url: string) =>
      url.includes('getUDFOfUsers')
        ? new Response(JSON.stringify([{ userDefinedFields: fields }]))
        : new Response(JSON.stringify({ awtToken: 'body.sign.fresh' })),
    ),
  );
});

const queryOf = async () => Object.fromEntries(new URL(await findProviderPage()).searchParams);

test.each([
  ['none', undefined, 'fresh.body.sign'],
  ['an expired one', tokenUntil(now - 5), 'fresh.body.sign'],
  ['an unreadable one', 'nonsense', 'fresh.body.sign'],
  ['a valid one', tokenUntil(now + 500), tokenUntil(now + 500)],
  ['one without an end', tokenUntil(), tokenUntil()],
])('with %s stored, the page opens with a valid token', async (_, stored, authorization) => {
  if (stored) await StorageHelper.setItem(tokenKey, stored);
  expect(await queryOf()).toEqual({ userid: 'anna+b', siteid: '0', authorization });
  expect(await StorageHelper.getItemOrNull(tokenKey)).toBe(authorization);
});

test('the station is found by its field id first, then by its field name', async () => {
  const named = { fieldId: 3, fieldName: 'Station', fieldValue: 'by name' };
  fields = [named, { fieldId: 15, fieldName: 'Site', fieldValue: 'by number' }];
  expect((await queryOf()).siteid).toBe('by number');
  fields = [named];
  expect((await queryOf()).siteid).toBe('by name');
  fields = [];
  await expect(findProviderPage()).rejects.toThrow();
});
