import { expect, it, vi } from 'vitest';
import { session } from '../session/session';
import { expectReply } from './expectReply';
import { isUnavailable } from './isUnavailable';

const failure = (status: number, reply: object = {}) => ({
  status,
  statusText: '',
  responseText: JSON.stringify(reply),
});

it.each([
  ['a refusal', failure(403), true],
  ['a missing thing', failure(404), true],
  ['a refusal of the place, where another place helps', failure(403, { errorType: 'location' }), false],
  ['a busy server', failure(429), false],
  ['a broken server', failure(500), false],
  ['a lost connection', failure(0), false],
])('after %s, tells whether another try is useless', (_, reason, isForGood) => {
  expect(isUnavailable(reason)).toBe(isForGood);
});

it('an empty reply means that there is nothing, unless the app is offline and has just not stored it', async () => {
  const reason = await expectReply(Promise.resolve(null)).catch((caught) => caught);
  expect(isUnavailable(reason)).toBe(true);
  vi.spyOn(session, 'getOnlineStatus').mockReturnValue(false);
  expect(isUnavailable(reason)).toBe(false);
});
