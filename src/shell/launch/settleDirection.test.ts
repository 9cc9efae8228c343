import { expect, test, vi } from 'vitest';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { layoutDirection } from '../../platform/layoutDirection';
import { settleDirection } from './settleDirection.ts';

test('a phone in Arabic starts an app in English again, from the left, before that shows anything', async () => {
  const { keyLanguage } = StorageHelper.keys;
  // Until the restart, a phone keeps the direction that it began with.
  vi.spyOn(layoutDirection, 'isRTL').mockReturnValue(true);
  const setRTL = vi.spyOn(layoutDirection, 'setRTL').mockImplementation(() => {});
  const restart = vi.spyOn(LocalesHelper, 'restartApplication').mockImplementation(() => {});
  await StorageHelper.setItem(keyLanguage, 'ar');
  await settleDirection();
  expect(setRTL).not.toHaveBeenCalled();

  await StorageHelper.deleteItem(keyLanguage);
  const goOn = vi.fn();
  void settleDirection().then(goOn);
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(1));
  expect([setRTL.mock.calls, goOn.mock.calls]).toEqual([[[false]], []]);
});
