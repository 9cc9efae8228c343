import { afterEach, expect, it, vi } from 'vitest';
import { session } from '../session/session';
import { creatingOnce } from './creatingOnce';

const lost = { status: 0 };
const refused = { status: 500 };
const givenUp = { status: 504 };

afterEach(() => session.setOnlineStatus(true));

it.each<[string, object, () => Promise<string | undefined>, unknown, number, boolean?]>([
  ['a lost reply to what was done', lost, async () => 'found', 'found', 1],
  ['a gateway that did not wait', givenUp, async () => 'found', 'found', 1],
  ['a lost request', lost, async () => undefined, 'created', 2],
  ['a lost reply while nobody can look', lost, () => Promise.reject(lost), lost, 1],
  ['a refusal', refused, async () => 'found', 'created', 2],
  ['a try without a connection', lost, async () => 'found', 'created', 2, false],
])('a second try after %s', async (_, failure, find, expected, times, isOnline = true) => {
  session.setOnlineStatus(isOnline);
  const create = vi.fn(async () => 'created').mockRejectedValueOnce(failure);
  const createOnce = creatingOnce();
  await expect(createOnce('one', create, find)).rejects.toBe(failure);
  session.setOnlineStatus(true);
  await createOnce('another', async () => '', find);
  const second = await createOnce('one', create, find).catch((reason) => reason);
  expect([second, create.mock.calls.length]).toEqual([expected, times]);
});
