import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { changeKeptReply, keepReply, readKeptReply } from './replyCache';

beforeEach(() => {
  vi.useFakeTimers();
  signInWith({}, { userName: 'mila', dbPointer: 'Nordwind', allowOffline: () => true });
});
afterEach(() => void vi.useRealTimers());

it.each([
  ['a reply that is not stored yet', 0],
  ['a reply while the one before it is being stored', 3000],
])('keeps a change to %s', async (_, time) => {
  for (const url of ['module', 'document']) await keepReply('mila', url, '{"visits":1}', false);
  vi.advanceTimersByTime(time);
  await changeKeptReply<{ visits: number }>('document', ({ visits }) => ({ visits: visits + 1 }));
  await vi.advanceTimersByTimeAsync(5000);
  expect(await readKeptReply('mila', 'document')).toBe('{"visits":2}');
});

it('changes the newest reply, though it came while the one before it was read', async () => {
  await keepReply('mila', 'module', '{"version":1}', true);
  const changed = changeKeptReply<object>('module', (reply) => ({ ...reply, isBegun: true }));
  await keepReply('mila', 'module', '{"version":2}', false);
  await changed;
  await vi.advanceTimersByTimeAsync(5000);
  expect(await readKeptReply('mila', 'module')).toBe('{"version":2,"isBegun":true}');
});
