import { expect, it } from 'vitest';
import { RoomType } from '../classMessages';
import { LiveModule } from '../LiveModule';
import {
  afterClassMessage,
  type ClassState,
  emptyClass,
  messagesIn,
  ownRecord,
  PUBLIC_ROOM,
  withChatRecord,
  withTechSupports,
} from './classState';

const {
  SENDCHATMESSAGE,
  SENDBACKLOG,
  STUDENTMICACTIVATION,
  STOP_TEACHER_BROADCAST,
  REQUESTPARTICIPANTINFO,
  ENDSESSION,
} = LiveModule.SocketOperations;
const own = { userName: 'anna', label: 'Me' };
const follow = (state: ClassState, ...messages: any[]) =>
  messages.reduce((before, message) => afterClassMessage(before, message, 'acmeravi', own), state);
const written = (userName: string, time: number, roomType: number = RoomType.PUBLIC) => ({
  action: SENDCHATMESSAGE,
  chatRoomId: `${userName},anna`,
  roomType,
  chatMessage: {
    message: `at ${time}`,
    messageId: `${userName}${time}`,
    time,
    author: { userName, displayName: userName.toUpperCase(), socketId: `acme${userName}` },
  },
});

it('lists each public message once, the newest first, even if the history repeats it', () => {
  const before = withChatRecord(emptyClass, PUBLIC_ROOM, ownRecord('anna', 'Me', 'at 2', 2));
  const state = follow(
    before,
    written('ravi', 3),
    written('ravi', 1),
    written('anna', 2),
    written('ravi', 3),
  );
  expect(messagesIn(state, PUBLIC_ROOM).map(({ displayName, time }) => [displayName, time])).toEqual([
    ['RAVI', 3],
    ['Me', 2],
    ['RAVI', 1],
  ]);
});

it('puts the private messages of both people into the same room', () => {
  const state = follow(
    withChatRecord(emptyClass, 'anna,ravi', ownRecord('anna', 'Me', 'Hello', 1), 'old'),
    written('ravi', 2, RoomType.PRIVATE),
  );
  expect(messagesIn(state, 'anna,ravi').map(({ otherUserMessage }) => otherUserMessage)).toEqual([
    undefined,
    true,
  ]);
  expect(state.chatMessages['anna,ravi'].socketId).toBe('acmeravi');
  expect(messagesIn(state, PUBLIC_ROOM)).toEqual([]);
});

it.each([
  ['all microphones are off', { action: STUDENTMICACTIVATION, isDisabled: true }, false],
  ['they are on again', { action: STUDENTMICACTIVATION, isDisabled: false }, true],
  ['there is no sound any more', { action: STOP_TEACHER_BROADCAST }, false],
  [
    'the class was silenced meanwhile',
    { action: SENDBACKLOG, areMicsDisabled: true, avSessionId: 'a' },
    false,
  ],
])('leaves the learner’s microphone on or turns it off when %s', (_, message, isSpeaking) => {
  const speaking = { ...emptyClass, avSessionId: 'a', publishStudentAudio: true };
  expect(follow(speaking, message).publishStudentAudio).toBe(isSpeaking);
});

it('is over at its end, unless its teacher has begun again meanwhile', () => {
  const ended = follow(emptyClass, { action: ENDSESSION });
  expect(ended.hasEnded).toBe(true);
  expect(follow(ended, { action: SENDBACKLOG }).hasEnded).toBe(false);
});

it('knows admins by their socket id, and lists each tech support once', () => {
  const state = follow(emptyClass, { action: REQUESTPARTICIPANTINFO });
  expect(state.admins).toEqual({ acmeravi: { sendLiveStats: true } });
  const support = { userName: 'tom', displayName: 'Tom', socketId: 's', userType: 3 };
  const twice = withTechSupports(withTechSupports(emptyClass, [support, support]), [support]);
  expect(twice.techSupports).toEqual([support]);
});

it.each([
  ['a stranger in the name of the first of two teachers', written('sofia', 2, RoomType.PRIVATE), false],
  ['a message that was already there', written('tom', 1), false],
  // The teacher expects a reply to each request.
  ['a second request for statistics', { action: REQUESTPARTICIPANTINFO }, true],
])('tells by a new state whether a message counts: %s', (_, message, isNew) => {
  const teach = (userName: string) => {
    const teacher = { userName, displayName: userName, socketId: `acme${userName}` };
    return { action: SENDBACKLOG, teacher };
  };
  const before = follow(emptyClass, teach('sofia'), teach('ravi'), written('tom', 1), {
    action: REQUESTPARTICIPANTINFO,
  });
  expect(follow(before, message) !== before).toBe(isNew);
});
