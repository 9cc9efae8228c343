import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { noteOwnWrite, replaceOld, withOwnWrites } from './ownWrites';

beforeEach(() => vi.useFakeTimers({ toFake: ['Date', 'performance'] }));
afterEach(() => vi.useRealTimers());

it.each([
  [10, 'Hello'],
  [30, ''],
])(
  'when the server still sends the old empty text %i s after a save, the app shows "%s"',
  (seconds, expected) => {
    signInWith({});
    noteOwnWrite('note', (held: { text: string }) => replaceOld(held, { text: '' }, { text: 'Hello' }));
    vi.advanceTimersByTime(seconds * 1000);
    expect(withOwnWrites('note', { text: '' }).text).toBe(expected);
  },
);
