import { beforeEach, expect, it, vi } from 'vitest';
import type { ChannelMessage, ChannelOccupant } from '../../platform/channels';
import { RoomType } from '../classMessages';
import { LiveModule } from '../LiveModule';
import { ClassConnection } from './ClassConnection';

const service = vi.hoisted(() => ({
  occupants: [] as ChannelOccupant[],
  history: [] as object[],
  say: (_: ChannelMessage) => {},
}));
vi.mock('../../platform/channels', () => ({
  createChannelClient: ({ uuid }: { uuid: string }) => ({
    uuid,
    addListener: (listener: typeof service.say) => {
      service.say = listener;
    },
    subscribe: () => {},
    whenSubscribed: async () => {},
    setState: async () => {},
    hereNow: async () => ({ channels: { class: { name: 'class', occupants: service.occupants } } }),
    history: async () => ({ messages: service.history.map((entry) => ({ entry })) }),
  }),
}));

const { SENDBACKLOG, ENDSESSION, STUDENTVIDEOABROADCAST, SENDCHATMESSAGE, REQUESTPARTICIPANTINFO } =
  LiveModule.SocketOperations;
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
  await connection.lookAround();
  await connection.join();
  const say = async (publisher: string, message: object) => {
    service.say({ publisher, message, channel: 'class' });
    await new Promise((resolve) => setTimeout(resolve));
  };
  return { connection, heard, say };
}

beforeEach(() => {
  Object.assign(service, { occupants: [teacher('sofia')], history: [] });
});

it('is steered by those who are there as teachers, and by nobody else', async () => {
  const { heard, say } = await join();
  await say('stranger', { action: STUDENTVIDEOABROADCAST, isOn: true });
  await say('stranger', { action: ENDSESSION });
  await say('support', { action: REQUESTPARTICIPANTINFO });
  service.occupants.push(teacher('second'));
  await say('second', { action: SENDBACKLOG });
  // Her page closes with the class.
  service.occupants = [];
  await say('sofia', { action: ENDSESSION });
  expect(heard.mock.calls).toEqual([
    ['support', REQUESTPARTICIPANTINFO],
    ['second', SENDBACKLOG],
    ['sofia', ENDSESSION],
  ]);
});

it('takes private messages from their sender alone, and only what was said in public from the history', async () => {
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
