import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { sendCommand, sendCommandWithReply } from './sendCommand';

const server = fakeServer();
const URL = 'https://api.test/leave';

it.each([
  ['Saved', true, true],
  ['{"teamId":5}', true, true],
  ['', true, false],
  ['false', true, true],
  ['{"status":false}', false, false],
])(
  'the reply "%s" is a success for `sendCommand`: %s, and for `sendCommandWithReply`: %s',
  async (text, isDone, isSaid) => {
    server.answer('leave', () => new Response(text));
    const done = (asked: Promise<unknown>) =>
      asked.then(
        () => true,
        () => false,
      );
    expect([await done(sendCommand(URL)), await done(sendCommandWithReply(URL, {}))]).toEqual([
      isDone,
      isSaid,
    ]);
    expect(server.lines().map((line) => line.split(' ')[0])).toEqual(['GET', 'POST']);
  },
);
