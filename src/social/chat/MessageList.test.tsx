import { render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MessageList } from './MessageList';
import { type MessageRow, toRows } from './messageRows';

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

it('screen readers read messages with their senders, oldest first; a new message renders no other again', () => {
  const record = (sentBy: number, messageText: string) => ({
    sentBy,
    messageText,
    conversationId: 'c',
    sentOn: Date.now(),
    messageId: messageText,
  });
  const users = [{ userId: 9, userFullName: 'Nine' }];
  const rows = toRows({ a: record(9, 'Early'), b: record(10, 'Later'), c: record(9, 'Now') }, users, 'c');
  const { rerender } = render(listOf(rows.slice(0, 2)));
  const drawn = vi.spyOn(DateFormatHelper, 'formatDate');
  rerender(listOf(rows));
  expect(drawn.mock.calls.filter(([, format]) => format === 'hh:mm a')).toHaveLength(1);
  const names = screen.getAllByRole('button').map((bubble) => bubble.getAttribute('aria-label'));
  expect(names).toEqual(['Nine: Early', 'My Self: Later', 'Nine: Now']);
});
