import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useUnreadCounts } from '../../shell/home/useUnreadCounts';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { useChats } from './useChats';

const server = fakeServer();

const holds = (value: unknown): any => ({
  get: async () => ({ value }),
  limitToLast: () => holds(value),
  on: () => () => {},
});

/** Longer than the list and the badge wait for further messages. */
const pause = () => new Promise((resolve) => setTimeout(resolve, 250));

beforeEach(() => {
  signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
  vi.spyOn(AppHelper, 'isTeamsAvailable').mockReturnValue(true);
  vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
  vi.spyOn(ChatConnectionHelper, 'setUserPresence').mockReturnValue(undefined);
  vi.spyOn(chatTree, 'conversationsOf').mockReturnValue(holds(null));
  vi.spyOn(chatTree, 'pinnedConversationsOf').mockReturnValue(holds(null));
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue(holds(null));
});

it('lists a team of a server that sends null for empty fields, and numbers as text', async () => {
  const team = { teamId: '5', teamName: null, memberCollection: null, enrolledTeamMemberCount: null };
  server.answer('api/teams?', { teams: [{ ...team, memberDetails: [{ memberStatus: '2' }] }] });
  server.answer('api/teams/5/members?searchText=&limit=0', { teamMembers: null });
  server.answer('getListOfUsers', null);
  const { result } = renderHook(useChats);
  await waitFor(() => expect(result.current.chatList).toMatchObject([{ itemId: 5, name: '', members: [] }]));
});

it('asks for the people of private chats beside the members of teams', async () => {
  vi.spyOn(chatTree, 'conversationsOf').mockReturnValue(holds({ a: 'conv_private_1_9' }));
  server.answer('api/teams?', { teams: [{ teamId: 5, memberDetails: [{ memberStatus: 2 }] }] });
  const answerMembers = server.hold('api/teams/5/members');
  const answerUsers = server.hold('getListOfUsers');
  const { result } = renderHook(useChats);
  await waitFor(() => expect(server.sent).toHaveLength(3));
  expect(server.bodyOf('getListOfUsers')).toEqual([null, '9']);
  await answerUsers([{ userId: 9, userFullName: 'Nine' }]);
  await answerMembers({ teamMembers: [{ userId: 7 }] });
  await waitFor(() => expect(result.current.chatList).toHaveLength(2));
  expect(result.current.teams).toMatchObject([{ members: [{ memberId: 7 }] }]);
  expect(result.current.userList).toMatchObject([{ userId: 7 }, { userId: 9 }]);
});

it('asks again for missing names when the list is refreshed', async () => {
  const message = { sentBy: 7, messageText: 'Bye', conversationId: 'conv_team_5', sentOn: 1, messageId: 'a' };
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue(holds({ a: message }));
  server.answer('api/teams?', { teams: [{ teamId: 5, memberDetails: [{ memberStatus: 2 }] }] });
  server.answer('api/teams/5/members', { teamMembers: [] });
  let isAway = true;
  server.answer('getListOfUsers', ({ body }) => {
    if (body[0] === null) return [];
    return isAway ? new Response('', { status: 500 }) : [{ userId: 7, userFullName: 'Seven' }];
  });

  const { result } = renderHook(useChats);
  await waitFor(() => expect(result.current.chatList).toHaveLength(1));
  await waitFor(() => expect(server.lines().filter((line) => line.includes('getListOf'))).toHaveLength(2));
  isAway = false;
  await act(() => result.current.refresh());
  await waitFor(() => expect(result.current.userList).toMatchObject([{ userFullName: 'Seven' }]));
});

it('takes a message from a deleted account off the tab’s badge', async () => {
  vi.spyOn(chatTree, 'conversationsOf').mockReturnValue(
    holds({ a: 'conv_private_1_8', b: 'conv_private_1_9' }),
  );
  server.answer('api/teams?', { teams: [] });
  server.answer('getListOfUsers', [{ userId: 9, userFullName: 'Nine' }]);
  const emptied = vi.fn();
  AppEvents.bind('chat:conversationEmptied', emptied);
  const { result } = renderHook(useChats);
  await waitFor(() => expect(result.current.chatList).toHaveLength(1));
  await waitFor(() => expect(emptied.mock.calls).toEqual([['conv_private_1_8']]));
  AppEvents.unbind('chat:conversationEmptied', emptied);
});

it.each([
  ['shows and counts', 'Hi', 1],
  ['forgets', undefined, 0],
])('%s the message of a new colleague whom the server lists only later: now %s', async (_, left, count) => {
  vi.spyOn(chatTree, 'conversationsOf').mockReturnValue(holds({ a: 'conv_private_1_8' }));
  server.answer('api/teams?', { teams: [] });
  server.answer('getListOfUsers', []);
  const { result } = renderHook(() => ({ ...useUnreadCounts(), ...useChats() }));
  await waitFor(() => expect(result.current.data).toBeDefined());
  const message = {
    sentBy: 8,
    messageText: 'Hi',
    conversationId: 'conv_private_1_8',
    sentOn: 1,
    messageId: 'a',
  };
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue(holds({ a: message }));
  await act(async () => {
    AppEvents.fire('chat:messageReceived', 'a', message);
    await pause();
  });
  expect(result.current.unreadConversationCount).toBe(0);
  if (!left) {
    vi.spyOn(chatTree, 'messagesOf').mockReturnValue(holds(null));
    AppEvents.fire('chat:conversationEmptied', 'conv_private_1_8');
  }
  server.answer('getListOfUsers', [{ userId: 8, userFullName: 'Eight' }]);
  await act(async () => {
    await result.current.refresh();
    await pause();
  });
  await waitFor(() => {
    expect(result.current.chatList.map(({ lastMessage }) => lastMessage?.messageText)).toEqual([left]);
    expect(result.current.unreadConversationCount).toBe(count);
  });
});

it('loads the name of somebody who has just joined a team, and asks for a missing one only once', async () => {
  server.answer('api/teams?', { teams: [{ teamId: 5, memberDetails: [{ memberStatus: 2 }] }] });
  server.answer('getListOfUsers', []);
  server.answer('api/teams/5/members', { teamMembers: [] });
  const { result } = renderHook(useChats);
  await waitFor(() => expect(result.current.chatList).toHaveLength(1));
  server.answer('api/teams/5/members', { teamMembers: [{ userId: 7, userFullName: 'Seven' }] });
  const loads = () => server.lines().filter((line) => line.includes('api/teams?'));
  const write = (sentBy: number, messageId: string) =>
    act(async () => {
      const message = { sentBy, messageText: 'Hi all', conversationId: 'conv_team_5', sentOn: 1, messageId };
      AppEvents.fire('chat:messageReceived', messageId, message);
      await new Promise((resolve) => setTimeout(resolve, 150));
    });
  await write(7, 'a');
  await waitFor(() => expect(result.current.userList).toMatchObject([{ userFullName: 'Seven' }]));
  await write(7, 'b');
  expect(loads()).toHaveLength(2);
  for (const messageId of ['c', 'd']) {
    await write(8, messageId);
    await waitFor(() => expect(loads()).toHaveLength(3));
  }
});

it('learns new names and pictures of people when the app comes back after a long absence', async () => {
  vi.spyOn(chatTree, 'conversationsOf').mockReturnValue(holds({ a: 'conv_private_1_9' }));
  server.answer('api/teams?', { teams: [] });
  server.answer('getListOfUsers', [{ userId: 9, userFullName: 'Ana Ruiz' }]);
  const { result } = renderHook(useChats);
  await waitFor(() => expect(result.current.chatList).toMatchObject([{ name: 'Ana Ruiz' }]));
  server.answer('getListOfUsers', [{ userId: 9, userFullName: 'Ana Lind', profilePic: 'ana.png' }]);
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() =>
    expect(result.current.chatList).toMatchObject([{ name: 'Ana Lind', profilePic: 'ana.png' }]),
  );
});
