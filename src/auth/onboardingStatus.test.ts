import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { AppHelper } from '../core/AppHelper';
import { StorageHelper } from '../core/storage/StorageHelper';
import { keepOnboardingStatus, readOnboardingStatus } from './onboardingStatus';

const server = fakeServer();
const answer = { accessToken: 'a', authenticatedUser: { userId: 7 } } as any;

const { keyOnboardingStatus } = StorageHelper.keys;
const stored = () => StorageHelper.getItemOrNull<string>(keyOnboardingStatus);
const kept = (listItemValue: string) => JSON.stringify([{ listItemValue }, null]);

it.each([
  ['is new on this device', null, 15_000],
  ['has first steps left to take', kept('In progress'), 15_000],
  ['has taken all first steps', kept('Completed'), 3000],
  ['has no first steps to take', '[null,null]', 3000],
])(
  'a sign-in waits at most $2 ms for the onboarding status of somebody who $0',
  async (_, before, patience) => {
    if (before) await StorageHelper.setItem(keyOnboardingStatus, before);
    server.hold('getUserInfo/7');
    vi.useFakeTimers();
    let isHeldUp = true;
    void keepOnboardingStatus(answer).then(() => {
      isHeldUp = false;
    });
    await vi.advanceTimersByTimeAsync(patience - 100);
    expect(isHeldUp).toBe(true);
    await vi.advanceTimersByTimeAsync(200);
    expect(isHeldUp).toBe(false);
    vi.useRealTimers();
  },
);

it.each<[string, unknown, string | undefined]>([
  ['an empty row among the fields', [null, { fieldName: 'Onboarding Status', listItemValue: 'New' }], 'new'],
  [
    'numbers as text, and an empty row among the choices',
    [
      {
        fieldName: 'Onboarding Status',
        fieldValue: '2',
        allowedValues: [null, { listItemId: '2', listItemValue: 'New' }],
      },
    ],
    'new',
  ],
  ['no fields', null, undefined],
])('reads the status from a reply with %s', async (_, organizationalMetaDataFields, status) => {
  AppHelper.storeUserToken('a');
  server.answer('getUserInfo/7', { organizationalMetaDataFields });
  await keepOnboardingStatus(answer);
  expect(await readOnboardingStatus()).toBe(status);
});

it('keeps the stored onboarding status when the server gives no answer', async () => {
  AppHelper.storeUserToken('a');
  await StorageHelper.setItem(keyOnboardingStatus, kept('New'));
  server.refuse('getUserInfo/7');
  await keepOnboardingStatus(answer);
  expect(await readOnboardingStatus()).toBe('new');
});

it.each([
  ['keeps', 'a', 'Completed'],
  ['drops, once somebody else is in,', 'b', undefined],
])('%s an onboarding status that arrives after the sign-in', async (_, token, status) => {
  AppHelper.storeUserToken('a');
  const reply = server.hold('getUserInfo/7');
  vi.useFakeTimers();
  const keeping = keepOnboardingStatus(answer);
  await vi.advanceTimersByTimeAsync(15_000);
  await keeping;
  vi.useRealTimers();
  expect(await stored()).toBeNull();

  AppHelper.storeUserToken(token);
  const field = { fieldName: 'Onboarding Status', listItemValue: 'Completed' };
  await reply({ organizationalMetaDataFields: [field] });
  await new Promise((resolve) => setTimeout(resolve, 20));
  await vi.waitFor(async () => expect(JSON.parse((await stored()) ?? '[]')[0]?.listItemValue).toBe(status));
});
