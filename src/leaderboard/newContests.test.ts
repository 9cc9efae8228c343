import { expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { StorageHelper } from '../core/storage/StorageHelper';
import { findNewContests, rememberContest } from './newContests';

const server = fakeServer({
  contestMicroServiceAPIUrl: 'https://contests.test/',
  ContestWebUrl: 'https://contests.test/web/',
});

it('announces each contest until it has been seen', async () => {
  const sign = (isContestEnabled: boolean) =>
    signInWith(
      { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { isContestEnabled } } },
      { userId: 7 },
    );
  server.answer('learner/7/contests', [{ contestId: 31 }, { contestId: 32 }]);
  sign(false);
  expect(await findNewContests()).toEqual([]);
  sign(true);
  expect(await findNewContests()).toHaveLength(2);
  await rememberContest(31);
  expect(await findNewContests()).toEqual([{ contestId: 32 }]);
  await rememberContest(32);
  expect(await findNewContests()).toEqual([]);
  expect(await StorageHelper.getItemPromise(StorageHelper.keys.keyContestIds)).toBe('[31,32]');
});
