import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { postJson } from '../core/requests/request';
import { session } from '../core/session/session';
import { StorageHelper } from '../core/storage/StorageHelper';
import { type AssessmentResult, keptResults } from './keptResults';

const server = fakeServer();
const KEY = 'results';
const isTaken = vi.fn(async () => true);
/** As after each start of the app. */
const start = () =>
  keptResults(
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

it('keeps a result over the end of the app until the server has it', async () => {
  server.refuse('complete');
  await expect(start().handIn(result(64))).rejects.toMatchObject({ status: 500 });
  const next = start();
  await next.sendAgain();
  server.answer('complete', { status: 1 });
  await next.sendAgain();
  await next.sendAgain();
  await start().sendAgain();
  expect(sent()).toEqual([64, 64, 64]);
  // Whoever still waits for it, with a button of its own, need not send it once more.
  await next.handIn(result(64));
  expect(sent()).toHaveLength(3);
});

it.each([
  ['the answer was lost and the server has it', 500, true, true],
  ['the first try never arrived', 500, false, false],
  ['the server will not take it at all', 400, true, false],
  ['its no came within a 200', 200, true, false],
])('stops when it is refused again: %s', async (_what, status, isHeld, standsIn) => {
  isTaken.mockResolvedValueOnce(isHeld);
  const results = start();
  server.refuse('complete', status, { status: false });
  await results.handIn(result(64)).catch(() => undefined);
  server.refuse('complete', 409);
  expect(await results.settle(3)).toBe(standsIn);
  expect(await results.settle(3)).toBe(false);
  expect(sent()).toHaveLength(2);
});

it('takes a refusal for a yes when the app has ended before the answer', async () => {
  server.hold('complete');
  void start().handIn(result(64));
  await vi.waitFor(() => expect(sent()).toEqual([64]));
  server.refuse('complete', 409);
  expect(await start().settle(3)).toBe(true);
});

it('bars nobody from a skill whose result the server fails over each time', async () => {
  const results = start();
  server.isOffline = true;
  await results.handIn(result(1)).catch(() => undefined);
  for (let turn = 0; turn < 6; turn++) expect(await results.settle(3)).toBe(true);
  server.isOffline = false;
  server.refuse('complete');
  for (const standsIn of [true, true, true, true, false]) expect(await results.settle(3)).toBe(standsIn);
  // Nor does it come between the new assessment.
  server.answer('complete', {});
  server.sent = [];
  await results.sendAgain();
  await results.handIn(result(2));
  expect(sent()).toEqual([2]);
});

it('gives way to a newer result of the skill, and to none of another one', async () => {
  const results = start();
  server.refuse('complete');
  for (const one of [result(1), result(2, 4), result(3)]) await results.handIn(one).catch(() => undefined);
  server.answer('complete', {});
  server.sent = [];
  await results.sendAgain();
  expect(sent()).toEqual([2, 3]);
});

it('neither waits for a person who has left nor sends what is theirs', async () => {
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
