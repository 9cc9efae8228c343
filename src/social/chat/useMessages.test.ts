import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { useMessages } from './useMessages';

const server = fakeServer();

it('asks again for the missing name of a former member when the next message comes', async () => {
  signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
  vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
  let tell: ((told: object) => void) | undefined;
  const messages: any = {
    limitToLast: () => messages,
    child: () => messages,
    push: () => messages,
    set: async () => {},
    on: (_: string, hear: typeof tell) => {
      tell = hear;
      return () => {};
    },
  };
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue(messages);
  const options = { conversationId: 'conv_team_5', userList: [], isReady: true };
  const { result } = renderHook(() => useMessages(options));
  await waitFor(() => expect(tell).toBeDefined());
  const names = () => result.current.messages.map(({ displayName }) => displayName);
  const message = { sentBy: 7, messageText: 'Bye', sentOn: 1, messageId: 'a' };
  server.refuse('getListOfUsers');
  await act(async () => tell!({ value: { a: message } }));
  await waitFor(() => expect(server.sent).toHaveLength(1));
  expect(names()).toEqual(['Unknown']);

  server.answer('getListOfUsers', [{ userId: 7, userFullName: 'Seven' }]);
  await act(async () => tell!({ value: { a: message, b: message } }));
  await waitFor(() => expect(names()).toEqual(['Seven', 'Seven']));
});
