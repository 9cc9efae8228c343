import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { postJson } from '../core/requests/request';
import { session } from '../core/session/session';
import { StorageHelper } from '../core/storage/StorageHelper';
import { type AssessmentResult, unsentResults } from './unsentResults';

const server = fakeServer();
const KEY = 'results';
const isTaken = vi.fn(async () => true);
/** A fresh instance has nothing in memory, like the app after a restart. */
const start = () =>
  unsentResults(
    KEY,
    (result: AssessmentResult & { score: number }, more) =>
      postJson('https://api.test/complete', result.score, more),
    isTaken,
  );
const signIn = (userName: string) => {
  signInWith({}, { userId: 7, userName, dbPointer: 'Org' });
  session.storeUserToken('token');
};
const result = (score: number, skillId = 3) => ({ id: `test ${score}`, skillId, score });
const sent = () => server.sent.map(({ body }) => body);

beforeEach(async () => {
  isTaken.mockReset().mockResolvedValue(true);
  signIn('mila');
  await StorageHelper.deleteItem(KEY);
});

it('keeps a result on the device, also over a restart, until the server has it', async () => {
  server.refuse('complete');
  await expect(start().handIn(result(64))).rejects.toMatchObject({ status: 500 });
  const next = start();
  await next.sendAgain();
  server.answer('complete', { status: 1 });
  await next.sendAgain();
  await next.sendAgain();
  await start().sendAgain();
  expect(sent()).toEqual([64, 64, 64]);
  // The screen of the assessment may hand the same result in again: it is not sent twice.
  await next.handIn(result(64));
  expect(sent()).toHaveLength(3);
});

it.each([
  ['the answer was lost and the server has it', 500, true, true],
  ['the first try never arrived', 500, false, false],
  ['the server will not take it at all', 400, true, false],
  ['the refusal came with status 200', 200, true, false],
])('stops sending a result that is refused again: %s', async (_what, status, isHeld, standsIn) => {
  isTaken.mockResolvedValueOnce(isHeld);
  const results = start();
  server.refuse('complete', status, { status: false });
  await results.handIn(result(64)).catch(() => undefined);
  server.refuse('complete', 409);
  expect(await results.settle(3)).toBe(standsIn);
  expect(await results.settle(3)).toBe(false);
  expect(sent()).toHaveLength(2);
});

it('takes a refusal to mean that the server has the result, if the app was closed before the first reply', async () => {
  server.hold('complete');
  void start().handIn(result(64));
  await vi.waitFor(() => expect(sent()).toEqual([64]));
  server.refuse('complete', 409);
  expect(await start().settle(3)).toBe(true);
});

it('lets a learner be assessed anew when the server fails on the old result again and again', async () => {
  const results = start();
  server.isOffline = true;
  await results.handIn(result(1)).catch(() => undefined);
  for (let turn = 0; turn < 6; turn++) expect(await results.settle(3)).toBe(true);
  server.isOffline = false;
  server.refuse('complete');
  for (const standsIn of [true, true, true, true, false]) expect(await results.settle(3)).toBe(standsIn);
  // The old result must not be sent while the learner takes the new assessment.
  server.answer('complete', {});
  server.sent = [];
  await results.sendAgain();
  await results.handIn(result(2));
  expect(sent()).toEqual([2]);
});

it('replaces a result by a newer one of the same skill, not of another skill', async () => {
  const results = start();
  server.refuse('complete');
  for (const one of [result(1), result(2, 4), result(3)]) await results.handIn(one).catch(() => undefined);
  server.answer('complete', {});
  server.sent = [];
  await results.sendAgain();
  expect(sent()).toEqual([2, 3]);
});

it('sends nothing of a learner who has signed out, and doesn’t wait for their requests', async () => {
  const results = start();
  server.refuse('complete');
  await results.handIn(result(1)).catch(() => undefined);
  server.hold('complete');
  void results.sendAgain();
  await vi.waitFor(() => expect(sent()).toHaveLength(2));
  session.forgetUserToken();
  signIn('jonas');
  server.answer('complete', {});
  await results.sendAgain();
  await results.handIn(result(9));
  expect(sent()).toEqual([1, 1, 9]);
});

it('tries one result at a time while no reply comes, and tries again in the next session', async () => {
  const results = start();
  server.refuse('complete');
  for (const one of [result(1), result(2, 4)]) await results.handIn(one).catch(() => undefined);
  server.sent = [];
  let fail = () => {};
  const silence = () =>
    server.answer(
      'complete',
      new Promise((_, reject) => {
        fail = () => reject(new TypeError('Failed to fetch'));
      }),
    );
  const mend = silence();
  const tries = [results.sendAgain(), results.sendAgain()];
  await vi.waitFor(() => expect(sent()).toHaveLength(1));
  const handedIn = results.handIn(result(3, 5));
  mend();
  server.answer('complete', {});
  fail();
  await Promise.all([...tries, handedIn]);
  expect(sent()).toEqual([1, 3]);

  silence();
  void results.sendAgain();
  await vi.waitFor(() => expect(sent()).toHaveLength(3));
  session.forgetUserToken();
  signIn('mila');
  server.answer('complete', {});
  await results.sendAgain();
  expect(sent().slice(3).sort()).toEqual([1, 2]);
});

it.each(['Org mila https://api.test', 'Org mila'])(
  'sends a result that is stored as of “%s” only to the server that it was made for',
  async (owner) => {
    const results = start();
    await StorageHelper.setItem(KEY, [{ ...result(1), owner }]);
    session.setApiUrl({ apiUrl: 'https://api.test/other/' });
    signIn('mila');
    server.refuse('complete');
    await results.sendAgain();
    expect(sent()).toEqual([1]);

    session.setApiUrl({ apiUrl: 'https://elsewhere.test/' });
    signIn('mila');
    await results.handIn(result(2)).catch(() => undefined);
    await results.sendAgain();
    expect(sent()).toEqual([1, 2, 2]);

    session.setApiUrl({ apiUrl: 'https://api.test/' });
    signIn('mila');
    await results.sendAgain();
    expect(sent()).toEqual([1, 2, 2, 1]);
  },
);
