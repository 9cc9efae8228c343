import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { session } from '../session/session';
import { rememberOwnWrite, replaceOld, withOwnWrites } from './ownWrites';

beforeEach(() => vi.useFakeTimers({ toFake: ['Date', 'performance'] }));
afterEach(() => vi.useRealTimers());

interface Note {
  text?: string | null;
}

it.each<[Note, number, string]>([
  [{ text: '' }, 10, 'Hello'],
  [{ text: null }, 10, 'Hello'],
  [{}, 10, 'Hello'],
  [{ text: 'Newer' }, 10, 'Newer'],
  [{ text: '' }, 30, ''],
])(
  'when the server sends %o %i s after an empty text was changed, the app shows "%s"',
  (sent, seconds, expected) => {
    signInWith({});
    rememberOwnWrite<Note>('note', (held) => replaceOld(held, { text: '' }, { text: 'Hello' }));
    vi.advanceTimersByTime(seconds * 1000);
    expect(withOwnWrites('note', sent).text).toBe(expected);
  },
);

it('repeats what was saved for as long as its request is under way, and until servers had the time to get it', async () => {
  signInWith({});
  const request = Promise.withResolvers<void>();
  rememberOwnWrite<Note>('note', (held) => replaceOld(held, {}, { text: 'Hello' }), request.promise);
  const shownAfter = (seconds: number) => {
    vi.advanceTimersByTime(seconds * 1000);
    return withOwnWrites<Note>('note', {}).text;
  };
  expect(shownAfter(60)).toBe('Hello');
  request.resolve();
  await request.promise;
  expect([shownAfter(10), shownAfter(20)]).toEqual(['Hello', undefined]);
});

it.each([
  ['repeats what was saved offline, until servers had the time to get it', false, true, 'Hello'],
  ['trusts a server that had got the change before the connection was lost', true, true, undefined],
  ['trusts the server if this person can’t save anything offline', false, false, undefined],
])('after a minute without a connection, it %s', (_, isOnline, canSaveOffline, expected) => {
  signInWith({}, { allowOffline: () => canSaveOffline });
  session.setOnlineStatus(isOnline);
  rememberOwnWrite<Note>('note', (held) => replaceOld(held, {}, { text: 'Hello' }));
  session.setOnlineStatus(false);
  vi.advanceTimersByTime(60_000);
  session.setOnlineStatus(true);
  const shown = () => withOwnWrites<Note>('note', {}).text;
  expect(shown()).toBe(expected);
  vi.advanceTimersByTime(30_000);
  expect(shown()).toBeUndefined();
});
