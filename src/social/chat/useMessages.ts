import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useInView } from '../../ui/useInView';
import { useOnReconnect } from '../../ui/useOnReconnect';
import { dropAttachment } from './attachmentFiles';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { chatTree } from './chatTree';
import type { ChatUser } from './chatTypes';
import {
  isVisible,
  lastVisible,
  MESSAGES_ON_A_PAGE,
  type MessageRow,
  type Messages,
  senderOf,
  toRows,
  unknownSenders,
  withNewest,
  withReread,
} from './messageRows';
import { fetchFormerMembers } from './requests';
import { deleteForAll, stopWaitingFor } from './sendMessages';
import { useReceipts } from './useReceipts';
import { withPauses } from './withPauses';

const logError = (error: unknown) => logFailure('ChatWindow', error);

/** In milliseconds. After this time, loading counts as failed: offline, the database reports no error. */
const LOADING_TIMEOUT = 10_000;

interface Snapshot {
  /** Read only where it is needed, as each reading takes time. */
  readonly value: Messages | null;
}

interface MessagesOptions {
  conversationId: string;
  userList: ChatUser[];
  /** False until `userList` is complete. */
  isReady: boolean;
}

/** The messages of one conversation, oldest first: the newest ones live, older ones page by page. */
export function useMessages({ conversationId, userList, isReady }: MessagesOptions) {
  const [messages, setMessages] = useState<MessageRow[]>([]);
  const [loadingState, setLoadingState] = useState<LoadingState>(LoadingState.FETCHING);
  const [attempt, setAttempt] = useState(0);
  const [isLoadingNextPage, setLoadingNextPage] = useState(false);
  const [hasNextPageFailed, setNextPageFailed] = useState(false);
  const isLoading = useRef(false);
  /** The key of the conversation's very first message, once that is loaded. */
  const beginning = useRef<string | undefined>(undefined);
  /** The oldest key on the newest page, even if its message can't be shown. */
  const firstKey = useRef<string | undefined>(undefined);
  /** Senders who aren't in `userList`. They have no name until the server has replied. */
  const formerMembers = useRef<ChatUser[]>([]);
  const isInView = useInView();
  const sendReceipts = useReceipts(conversationId, isInView);

  const rowsOf = (value: Messages | null) =>
    toRows(value, [...userList, ...formerMembers.current], conversationId);
  const nameFormerMembers = async (rows: MessageRow[]) => {
    const senders = rows.map(({ userId }) => userId);
    const strangers = unknownSenders(senders, [...userList, ...formerMembers.current]);
    formerMembers.current = [...formerMembers.current, ...strangers.map((userId) => ({ userId }))];
    const found = await fetchFormerMembers(strangers).catch((error) => {
      // Forget the senders without a name: the next messages then ask for their names again.
      formerMembers.current = formerMembers.current.filter(
        ({ userId }) => !strangers.includes(String(userId)),
      );
      throw error;
    });
    if (found.length === 0) return;
    formerMembers.current = [...found, ...formerMembers.current];
    const rename = (row: MessageRow) =>
      strangers.includes(String(row.userId)) ? { ...row, ...senderOf(row.userId, found) } : row;
    setMessages((held) => held.map(rename));
  };
  const applyNewest = useEffectEvent((value: Messages | null) => {
    const rows = rowsOf(value);
    const keys = Object.keys(value ?? {});
    firstKey.current = keys[0];
    setMessages((held) => withNewest(held, rows, keys.length < MESSAGES_ON_A_PAGE));
    setLoadingState(LoadingState.FETCHED_AND_AVAILABLE);
    // Other screens are notified only of the very last message. If that is a hidden upload, notify them here
    // when the message before it has changed, for example been read.
    const last = lastVisible(value, conversationId);
    if (last && last.key !== keys.at(-1)) AppEvents.fire('chat:messageReceived', last.key, last.message);
    sendReceipts(rows);
    nameFormerMembers(rows).catch(logError);
    // An empty list can't be scrolled, so it would never load older messages.
    if (![...messages, ...rows].some(isVisible)) void readOlder();
  });

  useOnReconnect(() => void nameFormerMembers(messages).catch(logError));

  /** Reads the messages above the newest page again: nobody listens to them, and some may be deleted by now. */
  const rereadOlder = async () => {
    const end = firstKey.current ?? '';
    const count = 1 + messages.filter(({ messageKey }) => messageKey < end).length;
    if (count === 1) return;
    const oldest = messages[0].messageKey;
    const { value } = await chatTree.messagesOf(conversationId).endAt(end).limitToLast(count).get<Messages>();
    const keys = Object.keys(value ?? {});
    // Messages that were written offline arrive late: then the reply may not reach back to the oldest one.
    const first = keys.length === count && keys[0] > oldest ? keys[0] : oldest;
    const rows = rowsOf(value).filter(({ messageKey }) => messageKey >= first && messageKey < end);
    const known = new Set(messages.map(({ messageKey }) => messageKey));
    setMessages((held) => {
      // What was deleted here while the reply was under way may still be in it.
      const left = new Set(held.map(({ messageKey }) => messageKey));
      const current = rows.filter(({ messageKey }) => left.has(messageKey) || !known.has(messageKey));
      return withReread(held, current, first, end);
    });
    sendReceipts(rows);
  };
  const readOn = useEffectEvent(() => {
    // Older messages may have been marked since they were loaded: `rereadOlder` marks those that still need it.
    sendReceipts(messages.filter(({ messageKey }) => messageKey >= (firstKey.current ?? '')));
    rereadOlder().catch(logError);
  });
  useEffect(() => {
    if (!isInView) return;
    readOn();
    return appState.subscribe((state) => state === 'active' && readOn());
  }, [isInView]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `attempt` listens again
  useEffect(() => {
    if (!isReady) return;
    let isOver = false;
    let end: (() => void) | undefined;
    const updates = withPauses(({ value }: Snapshot) => applyNewest(value));
    const fail = (error?: unknown) => {
      if (isOver) return;
      if (error) logError(error);
      setLoadingState((state) =>
        state === LoadingState.FETCHING ? LoadingState.OFFLINE_NOT_AVAILABLE : state,
      );
    };
    const open = async () => {
      await ChatConnectionHelper.connected();
      if (isOver) return;
      end = chatTree
        .messagesOf(conversationId)
        .limitToLast(MESSAGES_ON_A_PAGE)
        .on<Messages>(
          'value',
          (snapshot) => {
            if (!isOver) updates.apply(snapshot);
          },
          fail,
        );
    };
    setLoadingState(LoadingState.FETCHING);
    open().catch(fail);
    const patience = setTimeout(fail, LOADING_TIMEOUT);
    return () => {
      isOver = true;
      clearTimeout(patience);
      updates.end();
      end?.();
    };
  }, [conversationId, isReady, attempt]);

  const readOlder = async () => {
    const oldest = messages[0]?.messageKey ?? firstKey.current;
    if (!oldest || isLoading.current || beginning.current === oldest) return;
    isLoading.current = true;
    setLoadingNextPage(true);
    setNextPageFailed(false);
    try {
      let rows: MessageRow[] = [];
      // Go on past pages with nothing to show: there may be older messages.
      for (let end = oldest, isOver = false; !rows.some(isVisible) && !isOver; ) {
        const before = chatTree.messagesOf(conversationId).endAt(end).limitToLast(MESSAGES_ON_A_PAGE);
        const { value } = await before.get<Messages>();
        const [first = end] = Object.keys(value ?? {});
        isOver = first === end;
        end = first;
        rows = rowsOf(value).filter(({ messageKey }) => messageKey !== oldest);
      }
      if (rows.length === 0) beginning.current = oldest;
      setMessages((held) => ((held[0]?.messageKey ?? oldest) === oldest ? [...rows, ...held] : held));
      sendReceipts(rows);
      nameFormerMembers(rows).catch(logError);
    } catch (error) {
      logError(error);
      setNextPageFailed(true);
    } finally {
      isLoading.current = false;
      setLoadingNextPage(false);
    }
  };

  const deleteMessage = useCallback((message: MessageRow) => {
    const { conversationId, messageKey } = message;
    stopWaitingFor(message.messageId);
    setMessages((held) => held.filter((row) => row.messageKey !== messageKey));
    void deleteForAll({ key: messageKey, deletedFrom: conversationId });
    dropAttachment(message).catch(logError);
  }, []);

  return {
    messages,
    loadingState,
    retry: () => setAttempt(attempt + 1),
    loadOlder: () => {
      if (!hasNextPageFailed) void readOlder();
    },
    retryNextPage: () => void readOlder(),
    isLoadingNextPage,
    hasNextPageFailed,
    deleteMessage,
  };
}
