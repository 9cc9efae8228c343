import { render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { announce } from '../../platform/announce';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MessageList } from './MessageList';
import { type MessageRow, type Messages, toRows } from './messageRows';

vi.mock('../../platform/announce', () => ({ announce: vi.fn() }));
beforeEach(() => signInWith({}, { userId: 10, userName: 'me', firstName: 'My', lastName: 'Self' }));

const nothing = () => {};
const navigation = fakeNavigation();
const uploadProgress = {};
const listOf = (messages: MessageRow[]) => (
  <MessageList
    messages={messages}
    isTeam={false}
    navigation={navigation}
    uploadProgress={uploadProgress}
    currentAudioPlayingMessageId=""
    typingUser=""
    onOpen={nothing}
    onPlay={nothing}
    onShowOptions={nothing}
    loadOlder={nothing}
    isLoadingNextPage={false}
    hasNextPageFailed={false}
    retryNextPage={nothing}
  />
);

const record = (sentBy: number, messageText: string) => ({
  sentBy,
  messageText,
  conversationId: 'c',
  sentOn: Date.now(),
  messageId: messageText,
});
const rowsOf = (records: Messages) => toRows(records, [{ userId: 9, userFullName: 'Nine' }], 'c');

it('screen readers read messages with their senders, oldest first; a new message renders no other again', () => {
  const rows = rowsOf({ a: record(9, 'Early'), b: record(10, 'Later'), c: record(9, 'Now') });
  const { rerender } = render(listOf(rows.slice(0, 2)));
  const drawn = vi.spyOn(DateFormatHelper, 'formatDate');
  rerender(listOf(rows));
  expect(drawn.mock.calls.filter(([, format]) => format === 'hh:mm a')).toHaveLength(1);
  const names = screen.getAllByRole('button').map((bubble) => bubble.getAttribute('aria-label'));
  expect(names).toEqual(['Nine: Early', 'My Self: Later', 'Nine: Now']);
});

it('announces what somebody else writes, also if an own message comes at the same time', () => {
  const rows = rowsOf({ a: record(9, 'Early'), b: record(9, 'Ready?'), c: record(10, 'Yes') });
  const { rerender } = render(listOf(rows.slice(0, 1)));
  rerender(listOf(rows));
  expect(vi.mocked(announce).mock.calls).toEqual([['Nine: Ready?']]);
});
