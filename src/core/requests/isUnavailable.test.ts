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
])('tells what stays closed from what may open: %s', (_, reason, isForGood) => {
  expect(isUnavailable(reason)).toBe(isForGood);
});

it('takes an empty reply as a no, but not one that was only not kept for offline', async () => {
  const reason = await expectReply(Promise.resolve(null)).catch((caught) => caught);
  expect(isUnavailable(reason)).toBe(true);
  vi.spyOn(session, 'getOnlineStatus').mockReturnValue(false);
  expect(isUnavailable(reason)).toBe(false);
});
