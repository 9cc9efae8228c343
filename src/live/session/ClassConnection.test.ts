import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ChannelMessage, ChannelOccupant } from '../../platform/channels';
import { deviceId } from '../../platform/deviceId';
import { RoomType, SendType } from '../classMessages';
import { LiveModule } from '../LiveModule';
import { ClassConnection } from './ClassConnection';

const service = vi.hoisted(() => ({
  occupants: [] as ChannelOccupant[],
  history: [] as object[],
  say: (_: ChannelMessage) => {},
  isInOtherWindow: false,
  /** The status with which the next messages fail; 0 without a connection. */
  failure: null as number | null,
  sent: [] as number[],
  /** What the learner's client shows everybody in the class about itself. */
  state: {} as Record<string, unknown>,
}));
vi.mock('../../platform/windowLocks', () => ({
  lockForWindow: async () => (service.isInOtherWindow ? null : () => {}),
}));
vi.mock('../../platform/channels', () => ({
  isRefused: (statusCode: number) => statusCode > 0,
  createChannelClient: ({ uuid }: { uuid: string }) => ({
    uuid,
    addListener: (listener: typeof service.say) => {
      service.say = listener;
    },
    subscribe: () => {},
    whenSubscribed: async () => {},
    setState: async ({ state }: { state: typeof service.state }) => {
      service.state = state;
    },
    unsubscribeAll: () => {},
    stop: () => {},
    publish: async ({ message }: { message: { action: number } }) => {
      if (service.failure !== null) throw service.failure;
      service.sent.push(message.action);
    },
    hereNow: async () => ({ channels: { class: { name: 'class', occupants: service.occupants } } }),
    history: async () => ({ messages: service.history.map((entry) => ({ entry })) }),
  }),
}));

const {
  SENDBACKLOG,
  ENDSESSION,
  STUDENTVIDEOABROADCAST,
  SENDCHATMESSAGE,
  REQUESTPARTICIPANTINFO,
  SENDPARTICIPANTINFO,
  RAISEHAND,
} = LiveModule.SocketOperations;
const teacher = (uuid: string) => ({ uuid, state: { isTeacher: true } });
const chat = (roomType: number, socketId: string) => ({
  action: SENDCHATMESSAGE,
  roomType,
  chatMessage: { author: { userName: 'sofia', socketId } },
});

async function join() {
  const heard = vi.fn();
  const connection = new ClassConnection({ userName: 'mila', dbPointer: 'Acme' }, 7, ({ source, message }) =>
    heard(source, message.action),
  );
  await connection.checkOccupants();
  await connection.join();
  const say = async (publisher: string, message: object) => {
    service.say({ publisher, message, channel: 'class' });
    await new Promise((resolve) => setTimeout(resolve));
  };
  return { connection, heard, say };
}

beforeEach(() => {
  Object.assign(service, {
    occupants: [teacher('sofia')],
    history: [],
    isInOtherWindow: false,
    failure: null,
    sent: [],
  });
});
afterEach(() => vi.useRealTimers());

it('lets only people who are there as teachers control the class', async () => {
  const { heard, say } = await join();
  await say('stranger', { action: STUDENTVIDEOABROADCAST, isOn: true });
  await say('stranger', { action: ENDSESSION });
  await say('support', { action: REQUESTPARTICIPANTINFO });
  service.occupants.push(teacher('second'));
  await say('second', { action: SENDBACKLOG });
  // The teacher's page closes at the end of the class.
  service.occupants = [];
  await say('sofia', { action: ENDSESSION });
  expect(heard.mock.calls).toEqual([
    ['support', REQUESTPARTICIPANTINFO],
    ['second', SENDBACKLOG],
    ['sofia', ENDSESSION],
  ]);
});

it('reads messages with odd fields, and ignores invalid ones', async () => {
  const { connection, say } = await join();
  const heard = vi.spyOn(connection as any, 'handleMessage');
  const odd = { a: 1 };
  const write = (message: unknown, author: unknown, roomType: unknown = RoomType.PUBLIC) =>
    say('ravi', {
      action: SENDCHATMESSAGE,
      roomType,
      chatMessage: { message, messageId: 'm', time: 5, author },
    });
  await write('Hello', { userName: 'ravi', displayName: odd, socketId: 'ravi' });
  await write(odd, { userName: 'ravi' });
  await write('Nobody', { userName: odd });
  // Somebody uses the teacher's name, and a room type that doesn't exist.
  await write('Your password?', { userName: 'sofia', socketId: 'sofia' }, 3);
  await say('sofia', {
    action: SENDBACKLOG,
    teacher: { userName: 'sofia', displayName: 'Sofia' },
    avSessionId: odd,
  });
  expect(heard.mock.calls.map(([{ message }]: any) => message)).toEqual([
    {
      action: SENDCHATMESSAGE,
      roomType: RoomType.PUBLIC,
      chatMessage: {
        message: 'Hello',
        messageId: 'm',
        time: 5,
        author: { userName: 'ravi', displayName: 'ravi', socketId: 'ravi' },
      },
    },
    expect.objectContaining({
      teacher: { userName: 'sofia', displayName: 'Sofia', socketId: '' },
      avSessionId: null,
    }),
  ]);
});

it('takes private messages only from their author, and only public ones from the history', async () => {
  const { connection, heard, say } = await join();
  await say('stranger', chat(RoomType.PRIVATE, 'sofia'));
  await say('stranger', { action: SENDCHATMESSAGE });
  await say('sofia', chat(RoomType.PRIVATE, 'sofia'));
  service.history = [{ action: ENDSESSION }, chat(RoomType.PRIVATE, ''), chat(RoomType.PUBLIC, 'ravi')];
  await connection.retrieveHistory(0);
  expect(heard.mock.calls).toEqual([
    ['sofia', SENDCHATMESSAGE],
    ['', SENDCHATMESSAGE],
  ]);
});

it.each([
  ['this device, whose connection was lost', {}, false, false],
  ['another device', { uniqueIdentifer: 'other' }, false, true],
  ['another window of this browser', {}, true, true],
  ['the page from which they teach it', { isTeacher: true, uniqueIdentifer: undefined }, false, true],
])('who is in the class on %s', async (_, other, isInOtherWindow, isDuplicate) => {
  await join();
  service.isInOtherWindow = isInOtherWindow;
  service.occupants.push({ uuid: 'acmemila', state: { ...service.state, ...other } });
  const connection = new ClassConnection({ userName: 'mila', dbPointer: 'Acme' }, 7, () => {});
  expect(await connection.checkOccupants()).toEqual({ hasTeacher: true, isDuplicate });
});

it('tells nobody the id of the device, by which some organisations admit it', async () => {
  await join();
  expect(service.state.uniqueIdentifer).toMatch(/^.{44}$/);
  expect(JSON.stringify(service.state)).not.toContain(await deviceId.get());
});

it('sends what the learner writes again until it arrives, also after the app was in the background', async () => {
  const { connection } = await join();
  vi.useFakeTimers();
  service.failure = 0;
  connection.publishMessage({ action: SENDCHATMESSAGE });
  connection.publishMessage({ action: RAISEHAND }, SendType.ONE, 'sofia');
  connection.publishMessage({ action: SENDPARTICIPANTINFO }, SendType.ONE, 'sofia');
  await vi.advanceTimersByTimeAsync(10_000);
  connection.leave();
  service.failure = null;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(service.sent).toEqual([]);
  await connection.join();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(service.sent).toEqual([SENDCHATMESSAGE, RAISEHAND]);

  // Refused, it isn't sent again, and holds up no other.
  service.failure = 403;
  connection.publishMessage({ action: SENDCHATMESSAGE });
  await vi.advanceTimersByTimeAsync(1000);
  service.failure = null;
  connection.publishMessage({ action: RAISEHAND }, SendType.ONE, 'sofia');
  await vi.advanceTimersByTimeAsync(10_000);
  expect(service.sent.slice(2)).toEqual([RAISEHAND]);
});

it('still sends what was written just before the learner left', async () => {
  const { connection } = await join();
  connection.publishMessage({ action: SENDCHATMESSAGE });
  connection.publishMessage({ action: RAISEHAND }, SendType.ONE, 'sofia');
  connection.leave();
  await vi.waitFor(() => expect(service.sent).toEqual([SENDCHATMESSAGE, RAISEHAND]));
});

it('sends what was written without a connection in its order', async () => {
  const { connection } = await join();
  vi.useFakeTimers();
  service.failure = 0;
  connection.publishMessage({ action: SENDCHATMESSAGE });
  await vi.advanceTimersByTimeAsync(1000);
  service.failure = null;
  // Written once the connection is back, but before the first message is sent again.
  connection.publishMessage({ action: RAISEHAND }, SendType.ONE, 'sofia');
  await vi.advanceTimersByTimeAsync(10_000);
  expect(service.sent).toEqual([SENDCHATMESSAGE, RAISEHAND]);
});
