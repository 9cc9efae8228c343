import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { recentSearches } from './recentSearches';

it('keeps the last ten searches of each person and organisation, even if several are added at once', async () => {
  signInWith({}, { userId: 7, dbPointer: 'Nordwind' });
  await Promise.all([...'abcdefghijk', 'c'].map((text) => recentSearches.add(text)));
  expect((await recentSearches.read()).join('')).toBe('bdefghijkc');
  await recentSearches.remove('d');
  expect(await StorageHelper.getItemPromise('searchHistory-7-Nordwind')).toBe(
    JSON.stringify([...'befghijkc']),
  );

  signInWith({}, { userId: 7, dbPointer: 'Fjordpost' });
  expect(await recentSearches.read()).toEqual([]);
  await StorageHelper.setItemPromise('searchHistory-7-Fjordpost', '{"broken"');
  expect(await recentSearches.read()).toEqual([]);
});
