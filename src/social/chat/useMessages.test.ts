import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { appState } from '../../platform/appState';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { MESSAGES_ON_A_PAGE } from './messageRows';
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

it('notices on return that older messages were deleted meanwhile', async () => {
  signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
  vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
  let comeBack = (_: string) => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    comeBack = listener;
    return () => {};
  });
  const stored = new Set(Array.from({ length: 50 }, (_, index) => String(100 + index)));
  const page = (last: string, count: number) => {
    const keys = [...stored].filter((key) => key <= last).slice(-count);
    const message = { sentBy: 1, messageText: 'Hi', sentOn: 1 };
    return { value: Object.fromEntries(keys.map((key) => [key, message])) };
  };
  const get = vi.fn();
  const query = (last: string): any => ({
    endAt: query,
    child: (key: string) => ({ remove: async () => void stored.delete(key) }),
    limitToLast: (count: number) => ({
      get: async () => {
        const reply = page(last, count);
        await get();
        return reply;
      },
      on: (_: string, hear: (told: object) => void) => {
        hear(page(last, count));
        return () => {};
      },
    }),
  });
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue(query('999'));
  const options = { conversationId: 'conv_private_1_7', userList: [{ userId: 7 }], isReady: true };
  const { result } = renderHook(() => useMessages(options));
  const keys = () => result.current.messages.map(({ messageKey }) => messageKey);
  await waitFor(() => expect(keys()).toHaveLength(MESSAGES_ON_A_PAGE));
  await act(async () => result.current.loadOlder());
  expect(keys()).toEqual([...stored].slice(-39));

  get.mockClear();
  for (const key of ['111', '115', '129']) stored.delete(key);
  await act(async () => comeBack('active'));
  expect(keys()).toEqual([...stored].filter((key) => key > '111'));
  expect(get).toHaveBeenCalledOnce();

  let arrive = () => {};
  get.mockReturnValue(
    new Promise<void>((resolve) => {
      arrive = resolve;
    }),
  );
  await act(async () => comeBack('active'));
  await act(async () => result.current.deleteMessage(result.current.messages[3]));
  await act(async () => arrive());
  expect(keys()).toEqual([...stored].filter((key) => key > '111'));
});
