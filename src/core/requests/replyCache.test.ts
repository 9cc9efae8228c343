import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { cacheReply, readCachedReply, updateCachedReply } from './replyCache';

beforeEach(() => {
  vi.useFakeTimers();
  signInWith({}, { userName: 'mila', dbPointer: 'Nordwind', allowOffline: () => true });
});
afterEach(() => void vi.useRealTimers());

it.each([
  ['a reply that is not stored yet', 0, '/document'],
  ['a reply that is not stored yet and whose path has moved', 0, '/modular/document'],
  ['a reply while the one before it is being stored', 3000, '/document'],
])('keeps a change to %s', async (_, time, url) => {
  for (const one of ['/module', '/document']) await cacheReply('mila', one, '{"visits":1}', false);
  vi.advanceTimersByTime(time);
  await updateCachedReply<{ visits: number }>(url, ({ visits }) => ({ visits: visits + 1 }));
  await vi.advanceTimersByTimeAsync(5000);
  expect(await readCachedReply('mila', '/document')).toBe('{"visits":2}');
});

it('changes the newest reply, though it came while the one before it was read', async () => {
  await cacheReply('mila', 'module', '{"version":1}', true);
  const changed = updateCachedReply<object>('module', (reply) => ({ ...reply, isBegun: true }));
  await cacheReply('mila', 'module', '{"version":2}', false);
  await changed;
  await vi.advanceTimersByTimeAsync(5000);
  expect(await readCachedReply('mila', 'module')).toBe('{"version":2,"isBegun":true}');
});
