import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { useChats } from './useChats';

const server = fakeServer();

const holds = (value: unknown): any => ({
  get: async () => ({ value }),
  limitToLast: () => holds(value),
  on: () => () => {},
});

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
