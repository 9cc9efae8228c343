import { afterEach, expect, it, vi } from 'vitest';
import { MessagePool, splitMessage } from './longMessages';

afterEach(() => void vi.useRealTimers());

const long = (letter: string) => ({ action: 42, text: `${letter}é"`.repeat(5000) });

it('does not split a message that fits', () => {
  const withLength = (length: number) => {
    const frame = encodeURIComponent(JSON.stringify({ channel: 'c', message: { text: '' } })).length;
    return { text: 'x'.repeat(length - frame) };
  };
  expect(splitMessage('c', withLength(5999))).toEqual([withLength(5999)]);
  expect(splitMessage('c', withLength(6000), 7)).toEqual([
    { channelId: 'c', data: JSON.stringify(withLength(6000)), mi: 7, idx: '1/1' },
  ]);
});

it('puts pieces together in any order, separately for each sender', () => {
  const pool = new MessagePool();
  const take = (source: string) => (message: object) => pool.take({ message, source, channel: 'c' });
  const [first, ...others] = splitMessage('c', long('a'), 7).reverse();
  const [theirs, ...theirOthers] = splitMessage('c', long('b'), 7);
  expect([first, first].map(take('anna'))).toEqual([undefined, undefined]);
  expect(take('ben')(theirs)).toBeUndefined();
  expect(others.map(take('anna')).at(-1)?.message).toEqual(long('a'));
  expect(theirOthers.map(take('ben')).at(-1)).toMatchObject({ message: long('b'), source: 'ben' });
});

it('drops messages with missing pieces, and invalid ones', () => {
  vi.useFakeTimers();
  const pool = new MessagePool();
  const take = (message: object) => pool.take({ message, source: 'anna' });
  const pieces = splitMessage('c', long('a'), 7);
  take(pieces[0]);
  vi.advanceTimersByTime(61_000);
  expect(pieces.slice(1).map(take).at(-1)).toBeUndefined();
  expect(take({ mi: 8, idx: '1/1', data: '{' })).toBeUndefined();
  expect(take({ largeMessage: true })).toBeUndefined();
});
