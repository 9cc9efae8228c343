import { beforeEach, expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import type { AppUser } from '../../core/session/types';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { rememberLoginIntro, rememberUserIntro } from './introRules';

const settings = vi.hoisted(() => ({
  canShowIntroScreen: true,
  canShowIntroScreenAfterEveryTimeLogin: false,
  introScreenShowCountAfterLogin: 0,
}));
vi.mock('../../core/settings/ApplicationSettingsHelper', () => ({ ApplicationSettingsHelper: settings }));

const { keys } = StorageHelper;
const isSeen = async () => (await StorageHelper.getItemOrNull(`${keys.keyUserIntro}7`)) === '1';

beforeEach(async () => {
  AppHelper.setAppUser({ userId: 7 } as AppUser);
  await StorageHelper.multiRemove([`${keys.keyUserIntro}7`, `${keys.keyIntroScreenShownCount}7`]);
});

test.each([
  [0, 1],
  [1, 1],
  [3, 3],
])('with a count of %i, the introduction ends after %i times', async (count, showings) => {
  settings.introScreenShowCountAfterLogin = count;
  for (let shown = 1; shown < showings; shown++) {
    await rememberUserIntro();
    expect(await isSeen()).toBe(false);
  }
  await rememberUserIntro();
  expect(await isSeen()).toBe(true);
});

test('the introduction also ends when the count was lowered meanwhile', async () => {
  settings.introScreenShowCountAfterLogin = 5;
  for (let shown = 0; shown < 3; shown++) await rememberUserIntro();
  settings.introScreenShowCountAfterLogin = 2;
  await rememberUserIntro();
  expect(await isSeen()).toBe(true);
});

test.each([
  ['false', true],
  [false, true],
  ['true', false],
  [undefined, false],
])('an edition that wants its introduction every time: %j; it has ended: %s', async (wish, hasEnded) => {
  await StorageHelper.deleteItem(keys.keyLoginIntro);
  AppSwitchDataHelper.setWhiteLabelAppConfig({ SHOW_LOGIN_INTRO_EVERY_TIME: wish } as any);
  await rememberLoginIntro();
  expect((await StorageHelper.getItemOrNull(keys.keyLoginIntro)) !== null).toBe(hasEnded);
});
