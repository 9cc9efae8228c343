import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { AppHelper } from '../core/AppHelper';
import { StorageHelper } from '../core/storage/StorageHelper';
import { keepOnboardingStatus } from './onboardingStatus';

const server = fakeServer();
const answer = { accessToken: 'a', authenticatedUser: { userId: 7 } } as any;
const stored = () => StorageHelper.getItemOrNull<string>(StorageHelper.keys.keyOnboardingStatus);

it.each([
  ['keeps', 'a', 'Completed'],
  ['drops, once somebody else is in,', 'b', undefined],
])('holds a sign-in up for 3 s at most, and %s what comes later', async (_, token, status) => {
  localStorage.clear();
  AppHelper.storeUserToken('a');
  const reply = server.hold('getUserInfo/7');
  vi.useFakeTimers();
  const kept = keepOnboardingStatus(answer);
  await vi.advanceTimersByTimeAsync(3000);
  await kept;
  vi.useRealTimers();
  expect(await stored()).toBeNull();

  AppHelper.storeUserToken(token);
  const field = { fieldName: 'Onboarding Status', listItemValue: 'Completed' };
  await reply({ organizationalMetaDataFields: [field] });
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(JSON.parse((await stored()) ?? '[]')[0]?.listItemValue).toBe(status);
});
