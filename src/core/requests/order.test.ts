import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { order, orderWithReply } from './order';

const server = fakeServer();
const URL = 'https://api.test/leave';

it.each([
  ['Saved', true, true],
  ['{"teamId":5}', true, true],
  ['', true, false],
  ['false', true, true],
  ['{"status":false}', false, false],
])(
  'the reply "%s" is a success for `order`: %s, and for `orderWithReply`: %s',
  async (text, isDone, isSaid) => {
    server.answer('leave', () => new Response(text));
    const done = (asked: Promise<unknown>) =>
      asked.then(
        () => true,
        () => false,
      );
    expect([await done(order(URL)), await done(orderWithReply(URL, {}))]).toEqual([isDone, isSaid]);
    expect(server.lines().map((line) => line.split(' ')[0])).toEqual(['GET', 'POST']);
  },
);
