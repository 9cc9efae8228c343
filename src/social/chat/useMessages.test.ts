import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { appState } from '../../platform/appState';
import { LoadingState } from '../../ui/lists/LoadingState';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import { isVisible, MESSAGES_ON_A_PAGE } from './messageRows';
import { useMessages } from './useMessages';

const server = fakeServer();

it('asks again for the missing name of a former member when the next message comes', async () => {
  signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
  vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
  let tell: ((told: object) => void) | undefined;
  const messages: any = {
    limitToLast: () => messages,
    push: () => messages,
    update: async () => {},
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

describe('in a team of hundreds', () => {
  const message = { sentBy: 7, messageText: 'Hi', sentOn: 1 };
  const options = { conversationId: 'conv_team_5', userList: [{ userId: 7 }], isReady: true };
  let tell = (_: object) => {};
  const update = vi.fn();
  beforeEach(() => {
    signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
    vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
    update.mockReset().mockResolvedValue(undefined);
    const messages: any = {
      limitToLast: () => messages,
      push: () => ({ key: 'new' }),
      update,
      on: (_: string, hear: typeof tell) => {
        tell = hear;
        return () => {};
      },
    };
    vi.spyOn(chatTree, 'messagesOf').mockReturnValue(messages);
  });

  it('marks all messages as read in one write, and one by one if the server refuses that', async () => {
    await act(async () => void renderHook(() => useMessages(options)));
    update.mockRejectedValueOnce(new Error('PERMISSION_DENIED'));
    await act(async () => tell({ value: { a: message, b: message } }));
    const written = update.mock.calls.map(([receipts]) => Object.keys(receipts));
    expect(written).toEqual([['a/readBy/new', 'b/readBy/new'], ['a/readBy/new'], ['b/readBy/new']]);
  });

  it('marks a message again that was written again without its mark, but repeats no refused mark', async () => {
    vi.useFakeTimers();
    await act(async () => void renderHook(() => useMessages(options)));
    const show = async (value: object) => {
      update.mockClear();
      await act(async () => tell({ value }));
      await act(() => vi.advanceTimersByTimeAsync(1000));
      return update.mock.calls.map(([receipts]) => Object.keys(receipts));
    };
    update.mockImplementation(async (receipts) => {
      if ('b/readBy/new' in receipts) throw new Error('PERMISSION_DENIED');
    });
    await show({ a: message, b: message });
    const read = { ...message, readBy: { new: { userId: 1, seenOn: 1 } } };
    expect(await show({ a: read, b: message })).toEqual([]);
    expect(await show({ a: message, b: message })).toEqual([['a/readBy/new']]);
    vi.useRealTimers();
  });

  it('leaves time to type while many others read the same messages', async () => {
    vi.useFakeTimers();
    const { result } = renderHook(() => useMessages(options));
    await act(async () => {});
    const read = vi.fn((count: number) => ({ a: { ...message, messageText: `Read by ${count}` } }));
    const texts = () => result.current.messages.map(({ text }) => text);
    for (let count = 1; count <= 50; count++) {
      const heard = {
        get value() {
          return read(count);
        },
      };
      await act(async () => tell(heard));
    }
    expect(texts()).toEqual(['Read by 1']);
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(texts()).toEqual(['Read by 50']);
    expect(read).toHaveBeenCalledTimes(2);
    vi.useRealTimers();
  });
});

it('offers another try after 10 seconds without a reply, and still shows what comes later', async () => {
  vi.useFakeTimers();
  signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
  vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
  let tell = (_: object) => {};
  const on = (_: string, hear: typeof tell) => {
    tell = hear;
    return () => {};
  };
  vi.spyOn(chatTree, 'messagesOf').mockReturnValue({ limitToLast: () => ({ on }) } as any);
  const options = { conversationId: 'conv_team_5', userList: [], isReady: true };
  const { result } = renderHook(() => useMessages(options));
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current.loadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE);
  await act(async () => tell({ value: null }));
  expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE);
  vi.useRealTimers();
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

describe('with older messages', () => {
  const numbers = (from: number, to: number) =>
    Array.from({ length: to - from + 1 }, (_, index) => String(from + index));
  const record = (isHidden = false) => ({
    sentBy: 7,
    messageText: 'Hi',
    sentOn: 1,
    uploadStatus: isHidden ? 1 : 2,
  });

  /** Opens a conversation with these messages. Other people's unfinished uploads are hidden. */
  async function open(keys: string[], hidden: string[] = []) {
    signInWith({}, { userId: 1, dbPointer: 'Nordwind' });
    vi.spyOn(ChatConnectionHelper, 'connected').mockResolvedValue(undefined);
    const get = vi.fn(async () => {});
    let tell = (_: object) => {};
    const query = (last: string, count = 0): any => {
      const page = keys.filter((key) => key <= last).slice(-count);
      const value = Object.fromEntries(page.map((key) => [key, record(hidden.includes(key))]));
      return {
        endAt: query,
        limitToLast: (most: number) => query(last, most),
        push: () => ({ key: 'new' }),
        update: async () => {},
        child: () => ({ remove: () => new Promise(() => {}) }),
        get: async () => {
          await get();
          return { value };
        },
        on: (_: string, hear: typeof tell) => {
          tell = hear;
          hear({ value });
          return () => {};
        },
      };
    };
    vi.spyOn(chatTree, 'messagesOf').mockReturnValue(query('999'));
    const options = { conversationId: 'conv_team_5', userList: [{ userId: 7 }], isReady: true };
    const { result } = renderHook(() => useMessages(options));
    await act(async () => {});
    return {
      result,
      get,
      press: (button: 'loadOlder' | 'retryNextPage') => act(async () => result.current[button]()),
      hear: (page: string[]) =>
        act(async () => tell({ value: Object.fromEntries(page.map((key) => [key, record()])) })),
      shown: () => result.current.messages.filter(isVisible).map(({ messageKey }) => messageKey),
    };
  }

  it('keeps them on show when one of the newest is deleted', async () => {
    const { result, press, hear, shown } = await open(numbers(101, 130));
    await press('loadOlder');
    await act(async () => result.current.deleteMessage(result.current.messages[29]));
    await hear(numbers(111, 129));
    expect(shown()).toEqual(numbers(101, 129));
  });

  it('loads on past those that are hidden, after a failure only on “Try again”, and ends at the first one', async () => {
    const { result, get, press, shown } = await open(numbers(101, 160), numbers(110, 140));
    get.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('Lost'));
    await press('loadOlder');
    expect(get).toHaveBeenCalledTimes(2);
    await press('loadOlder');
    expect(get).toHaveBeenCalledTimes(2);
    expect(result.current).toMatchObject({ hasNextPageFailed: true, isLoadingNextPage: false });

    await press('retryNextPage');
    expect(shown()).toEqual([...numbers(103, 109), ...numbers(141, 160)]);
    for (let time = 0; time < 3; time++) await press('loadOlder');
    expect(shown()[0]).toBe('101');
    expect(get).toHaveBeenCalledTimes(4);
  });
});
