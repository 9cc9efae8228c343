import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { type ChatRow, getLastMessage, sortChats } from './chatListRules';
import { chatTimes } from './chatTimes';
import { isOwnPrivate } from './chatTree';
import type { MessageRecord } from './chatTypes';
import { toChatTeam } from './conversationRecords';
import { openRecipientPicker } from './forwarding';
import { createRowCache, lastVisible, toRows } from './messageRows';
import { readMessage } from './readMessage';

const NOW = new Date(2026, 4, 12, 8, 0);
const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  signInWith({}, { userId: 10, userName: 'me', firstName: 'My', lastName: 'Self' });
  return () => void vi.useRealTimers();
});

it.each([
  // The sender's clock is ahead.
  [-10 * MINUTE, 'Just now'],
  [59 * SECOND, 'Just now'],
  [MINUTE, '1 min'],
  [2 * MINUTE, '2 mins'],
  [24.5 * HOUR, '24h'],
  [25 * HOUR, 'Mon'],
  [7 * 24 * HOUR, 'May 05,2026'],
])('a last message of %i ms ago is "%s"', (ago, text) => {
  expect(chatTimes.lastMessageTime(NOW.getTime() - ago)).toBe(text);
});

it('heads messages by calendar day', () => {
  const heads = [7, 9, 8 + 24].map((hours) => chatTimes.groupMessageDate(NOW.getTime() - hours * HOUR));
  expect(heads).toEqual(['Today', 'Yesterday', 'Yesterday']);
});

const record = (fields: Partial<MessageRecord>): MessageRecord => ({
  sentBy: 9,
  conversationId: 'c',
  sentOn: 0,
  messageId: 'm',
  ...fields,
});

it('makes a new row only of a message that looks different', () => {
  const rowsOf = createRowCache('c');
  const before = rowsOf({ a: record({}), b: record({}) }, []);
  const marked = rowsOf({ a: record({}), b: record({ status: 'D' }) }, []);
  expect(marked.map((row, index) => row === before[index])).toEqual([true, false]);
  expect(rowsOf({ a: record({}) }, [{ userId: 9, userFullName: 'Nine' }])).toMatchObject([
    { displayName: 'Nine' },
  ]);
});

it('reads every field of a message that the app has written', () => {
  const contextMeta = { title: 'Blades', description: 'All of them', thumbnail: '' };
  const written = {
    messageText: 'Look',
    sentBy: 9,
    readBy: { k: { userId: 10, seenOn: 6 } },
    status: 'D',
    conversationId: 'c',
    sentOn: 5,
    messageId: 'm',
    type: 'image',
    imageUrl: 'chat/a.jpg',
    uploadStatus: 2,
    metaData: { actionContext: 2, contextId: 7, actionUrl: 'https://x.test/', contextMeta },
  };
  expect(readMessage(written, 'c')).toEqual(written);
});

it('shows messages with odd fields, and always in the conversation that holds them', () => {
  const odd = { a: 1 };
  const fields = {
    messageId: odd,
    type: odd,
    imageUrl: odd,
    status: 'constructor',
    uploadStatus: odd,
    sentOn: 1e300,
    readBy: 'x',
  };
  const metaData = { contextMeta: { title: odd } };
  const written = {
    a: { ...fields, sentBy: '9', messageText: 42, conversationId: '../..', metaData },
    b: record({ messageText: odd as any }),
    c: record({ sentBy: odd as any }),
    d: 'text',
  };
  expect(toRows(written, [], 'c')).toEqual([
    expect.objectContaining({ messageKey: 'a', conversationId: 'c', text: '42', userId: 9, type: 'text' }),
  ]);
  expect(toRows(written, [], 'c')[0]).toMatchObject({ imageUrl: '', readBy: [], sentOn: new Date(0) });
  expect(toRows(written, [], 'c')[0]).toMatchObject({ status: undefined, metaData: undefined });
});

it('draws no more than the beginning of a text of megabytes', () => {
  const text = 'www.a.org '.repeat(500_000);
  const read = readMessage(record({ messageText: text, metaData: { contextMeta: { title: text } } }), 'c');
  expect([read?.messageText, read?.metaData?.contextMeta?.title].map((one) => one?.length)).toEqual([
    50_000, 50_000,
  ]);
});

it('counts somebody else’s photo as the last message only once it is uploaded', () => {
  const messages = { a: record({}), b: record({ uploadStatus: 1 }), c: 'text' };
  expect(lastVisible(messages, 'c')?.key).toBe('a');
  expect(lastVisible({ ...messages, b: record({ uploadStatus: 2 }) }, 'c')?.key).toBe('b');
  expect(lastVisible({ ...messages, b: record({ uploadStatus: 1, sentBy: 10 }) }, 'c')?.key).toBe('b');
});

it.each([
  ['conv_private_9_10', true],
  ['conv_private_10_9', false],
  ['conv_private_8_9', false],
  ['conv_private_a.b', false],
  ['conv_team_9', false],
  [5, false],
])('takes %s for a private conversation of the user: %s', (id, isOwn) => {
  expect(isOwnPrivate(id)).toBe(isOwn);
});

it('ignores a delivery mark whose message was deleted', () => {
  expect(toRows({ a: { status: 'D' } as MessageRecord, b: record({}) }, [], 'c')).toHaveLength(1);
});

it('puts highlighted conversations first, then pinned ones, then the newest', () => {
  const row = (name: string, sentOn?: number, marks: Partial<ChatRow> = {}) =>
    ({
      name,
      lastMessage: sentOn && record({ sentOn }),
      isHighlighted: false,
      isPinned: false,
      ...marks,
    }) as ChatRow;
  const sorted = sortChats([
    row('silent 1'),
    row('silent 2'),
    row('old', 1),
    row('new', 5),
    row('pinned', 2, { isPinned: true }),
    row('highlighted', undefined, { isHighlighted: true }),
  ]);
  expect(sorted.map(({ name }) => name)).toEqual([
    'highlighted',
    'pinned',
    'new',
    'old',
    'silent 2',
    'silent 1',
  ]);
});

it.each([
  [{ sentBy: 10, messageText: ' hi ' }, true, 'Me: hi'],
  [{ sentBy: 10, type: 'image', messageText: '' }, true, 'Me: Photo'],
  [{ sentBy: 9, messageText: 'hi' }, true, 'Nine: hi'],
  [{ sentBy: 8, messageText: 'hi' }, true, 'Unknown: hi'],
  [{ sentBy: 9, type: 'audio' }, false, 'Audio'],
])('previews %o (team: %s) as "%s"', (message, isTeam, text) => {
  expect(getLastMessage(record(message), isTeam, [{ userId: '9', userFullName: 'Nine' }])).toBe(text);
});

it('forwards to no team that is disabled, or that one is only invited to', () => {
  const push = vi.fn();
  const teams = [
    { itemId: 1 },
    { itemId: 7, memberDetails: [null] },
    { itemId: 2, memberDetails: [{ memberStatus: 2 }] },
    { itemId: 3, memberDetails: [{ userId: 7 }] },
    { itemId: 4, memberDetails: [{ memberStatus: 1, memberRole: 0 }] },
    { itemId: 5, memberDetails: [{ memberStatus: 1, memberRole: 1 }] },
    { itemId: 6, isDisabled: true },
  ].map(toChatTeam);
  const navigation = fakeNavigation({ push, isFocused: () => true });
  openRecipientPicker(navigation, { teams, title: 'Send', onSuccess: () => {} });
  expect(push.mock.lastCall?.[1].teams).toEqual(teams.slice(0, 5));
});
