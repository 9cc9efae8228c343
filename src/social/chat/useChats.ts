import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { readRecord } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useThrottled } from '../../ui/useThrottled';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { type ChatRow, highlightedIds, sortChats, toConversations } from './chatListRules';
import { chatTree, getConversationId, isOwnPrivate, otherUserOf } from './chatTree';
import type { MessageRecord } from './chatTypes';
import { lastVisible, MESSAGES_ON_A_PAGE, type Messages, sendersOf, unknownSenders } from './messageRows';
import { fetchChatUsersList, fetchMyTeams, fetchTeamMembers } from './requests';
import { useSenders } from './useSenders';

const logError = (error: unknown) => logFailure('ChatsListView', error);

/** By conversation id; null once the last message was deleted. */
type LastMessages = Record<string, MessageRecord | null | undefined>;

async function readLastMessage(conversationId: string): Promise<[string, MessageRecord | undefined]> {
  for (const count of [1, MESSAGES_ON_A_PAGE]) {
    const { value } = await chatTree.messagesOf(conversationId).limitToLast(count).get<Messages>();
    const last = lastVisible(value, conversationId);
    if (last || !value) return [conversationId, last?.message];
  }
  return [conversationId, undefined];
}

const pause = () => new Promise<void>((resolve) => setTimeout(resolve));

/** Reads 20 conversations at a time: thousands at once would block the open screen. */
function readLastMessages(conversationIds: string[]) {
  let turn = Promise.resolve();
  const reads = conversationIds.map((id, index) => {
    if (index % 20 === 19) turn = turn.then(pause);
    return turn.then(() => readLastMessage(id));
  });
  return Promise.all(reads);
}

async function buildChats() {
  await ChatConnectionHelper.connected();
  ChatConnectionHelper.setUserPresence();
  const [myTeams, { value }] = await Promise.all([
    AppHelper.isTeamsAvailable() ? fetchMyTeams() : [],
    chatTree.conversationsOf(AppHelper.getAppUser().userId).get(),
  ]);
  const own = Object.values(readRecord(value)).filter(isOwnPrivate);
  const ids = [...myTeams.map(({ itemId }) => getConversationId(itemId, true)), ...own];
  // The server expects null in the place of each team.
  const userIds = ids.map((id) => (isOwnPrivate(id) && otherUserOf(id)) || null);
  const [{ members, teams }, users] = await Promise.all([
    fetchTeamMembers(myTeams),
    fetchChatUsersList(userIds.map((userId) => userId && String(userId))),
  ]);
  const conversations = toConversations(ids, users, teams);
  const messages = await readLastMessages(conversations.map(({ conversationId }) => conversationId));
  const listed = new Set(conversations.map(({ conversationId }) => conversationId));
  return {
    conversations,
    /** Private conversations with people whom the server doesn't know: most of their accounts were deleted. */
    unlisted: own.filter((id) => !listed.has(id)),
    lastMessages: Object.fromEntries(messages) as LastMessages,
    userList: [...members, ...users],
    teams,
  };
}

/** The ids of the conversations that the user has pinned, on any device. */
function usePinned(isReady: boolean): Set<string> {
  const [pinned, setPinned] = useState<Set<string>>(() => new Set());
  useEffect(() => {
    if (!isReady) return;
    return chatTree
      .pinnedConversationsOf(AppHelper.getAppUser().userId)
      .on<Record<string, string>>(
        'value',
        ({ value }) => setPinned(new Set(Object.values(value ?? {}))),
        logError,
      );
  }, [isReady]);
  return pinned;
}

const isSame = (message: LastMessages[string], other: LastMessages[string]) =>
  JSON.stringify(message ?? null) === JSON.stringify(other ?? null);

/** The last messages as they arrive: maybe thousands after the sign-in, which `useThrottled` renders together. */
function useLiveMessages() {
  const [live, setLive] = useState<LastMessages>({});
  const heard = useRef<LastMessages>({});
  const draw = useThrottled(() => setLive({ ...heard.current }));
  const newestOf = (conversationId: string, loaded: LastMessages[string]) => {
    const { [conversationId]: newest = loaded } = heard.current;
    return newest;
  };
  /** Without a `message`, the loaded one counts again. */
  const add = (conversationId: string, message: LastMessages[string], loaded: LastMessages[string]) => {
    if (isSame(message, newestOf(conversationId, loaded))) return;
    heard.current[conversationId] = message;
    draw();
  };
  return { live, add, newestOf };
}

/** The user's conversations in their order, each with its last message as it comes. */
export function useChats() {
  const { live, add: addLive, newestOf } = useLiveMessages();
  const load = useLoad({
    key: ['chats', AppHelper.getAppUser().userId],
    load: buildChats,
    isEmpty: ({ conversations }) => conversations.length === 0,
  });
  const { data, loadingState } = load;
  const userList = useSenders(
    useMemo(() => data?.userList ?? [], [data]),
    useMemo(() => sendersOf(data?.lastMessages ?? {}), [data]),
  );
  const pinned = usePinned(loadingState === LoadingState.FETCHED_AND_AVAILABLE);
  const asked = useRef(new Set<string>());

  useAppEvent('chat:messageReceived', (_messageKey, received) => {
    const message = received as MessageRecord;
    const { conversationId } = message;
    if (!conversationId) return;
    addLive(conversationId, message, data?.lastMessages[conversationId]);
    // A message from an unlisted conversation reloads the list: once for each, as some never get into it.
    if (!data || asked.current.has(conversationId)) return;
    if (data.conversations.some((row) => row.conversationId === conversationId)) return;
    asked.current.add(conversationId);
    void load.refresh();
  });

  useAppEvent('chat:conversationEmptied', (conversationId) => {
    // Somebody whom the server doesn't list yet gets a row later, and their last message is loaded with it.
    const isUnlisted = data?.unlisted.includes(conversationId);
    addLive(conversationId, isUnlisted ? undefined : null, data?.lastMessages[conversationId]);
  });
  /** Conversations that the tab's badge doesn't count. */
  const uncounted = useRef(new Set<string>());
  const updateBadge = useEffectEvent(() => {
    // The tab's badge may count a message that nobody can open any more, or not yet.
    for (const conversationId of data?.unlisted ?? []) {
      uncounted.current.add(conversationId);
      AppEvents.fire('chat:conversationEmptied', conversationId);
    }
    for (const { conversationId } of data?.conversations ?? []) {
      if (!uncounted.current.delete(conversationId)) continue;
      const newest = newestOf(conversationId, data?.lastMessages[conversationId]);
      if (newest) AppEvents.fire('chat:messageReceived', newest.messageId, newest);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each loaded list
  useEffect(() => updateBadge(), [data]);
  // Somebody who writes to a team may have just joined it: a reload brings their name. Reload only once for
  // each person, as some names never come.
  const reloadFor = useEffectEvent((writers: string[]) => {
    const newcomers = writers.filter((id) => !asked.current.has(id));
    for (const id of newcomers) asked.current.add(id);
    if (newcomers.length > 0) void load.refresh();
  });
  useEffect(() => {
    if (!data) return;
    const writers = data.conversations.flatMap(({ isTeam, conversationId }) =>
      isTeam ? (live[conversationId]?.sentBy ?? []) : [],
    );
    // `useSenders` asks for the writers of the loaded messages.
    const loaded = Object.values(data.lastMessages).flatMap((message) =>
      message ? { userId: message.sentBy } : [],
    );
    reloadFor(unknownSenders(writers, [...data.userList, ...loaded]));
  }, [data, live]);
  // The names, sizes and members of teams may have changed, and overnight those of people, too.
  useRefreshEvents(['teams:changed', 'chat:teamLeft', 'refreshOutdated'], () => refresh());

  const loaded = useMemo(() => {
    const highlighted = highlightedIds();
    return (data?.conversations ?? []).map(
      (conversation): ChatRow => ({
        ...conversation,
        isHighlighted: highlighted.has(conversation.conversationId),
        isPinned: pinned.has(conversation.conversationId),
        lastMessage: data?.lastMessages[conversation.conversationId] ?? undefined,
      }),
    );
  }, [data, pinned]);
  // The list renders a row again when it is another object: copy only rows with a newer message.
  const chatList = useMemo(() => {
    const withLive = (row: ChatRow) => {
      const lastMessage = live[row.conversationId];
      return lastMessage === undefined ? row : { ...row, lastMessage: lastMessage ?? undefined };
    };
    return sortChats(loaded.map(withLive));
  }, [loaded, live]);

  const refresh = useCallback(() => {
    asked.current.clear();
    return load.refresh();
  }, [load.refresh]);

  return { ...load, refresh, chatList, userList, teams: data?.teams ?? [] };
}
