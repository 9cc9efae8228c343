import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { LoadingState } from '../../ui/lists/LoadingState';
import { observable } from '../../ui/observable';
import { useInView } from '../../ui/useInView';
import { dropAttachment } from './attachmentFiles';
import { chatTree } from './chatTree';
import type { ChatUser } from './chatTypes';
import {
  type HeldMessages,
  type MessagesRead,
  NO_MESSAGES,
  olderAgain,
  olderPage,
  withAnswer,
  withDeletion,
  withNewest,
  withReply,
} from './heldMessages';
import {
  createRowCache,
  isVisible,
  MESSAGES_ON_A_PAGE,
  type MessageRow,
  type Messages,
  sendersOf,
} from './messageRows';
import { onceConnected } from './onceConnected';
import { deleteForAll, stopWaitingFor, waitingMessages } from './sendMessages';
import { useReceipts } from './useReceipts';
import { useSenders } from './useSenders';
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
  const [store] = useState(() => observable(NO_MESSAGES));
  const rowsOf = useMemo(() => createRowCache(conversationId), [conversationId]);
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  /** The key of the oldest message on show when people last scrolled up to it. */
  const [scrolledTo, setScrolledTo] = useState('');
  /** The oldest key when the page above it could not be loaded. */
  const [failedAt, setFailedAt] = useState<string>();
  const isInView = useInView();
  const sendReceipts = useReceipts(conversationId, isInView);

  const held = store.use();
  const { records, isWhole } = held;
  const users = useSenders(
    userList,
    useMemo(() => sendersOf(records), [records]),
  );
  const messages = useMemo(() => rowsOf(records, users), [rowsOf, records, users]);

  const [oldest] = Object.keys(records);
  const top = messages.find(isVisible)?.messageKey;
  // Due until something is on show above the place that people have scrolled up to. They can't scroll an empty list.
  const isPageDue = !isWhole && oldest !== undefined && (!top || (oldest <= scrolledTo && scrolledTo <= top));
  const hasNextPageFailed = isPageDue && failedAt === oldest;
  const isLoadingNextPage = isPageDue && !hasNextPageFailed;

  /** Marks only what the reply contains as read: other messages may have changed since they were loaded. */
  const apply = useEffectEvent((next: HeldMessages, reply: Messages) => {
    store.set(next);
    sendReceipts(rowsOf(next.records, users).filter(({ messageKey }) => messageKey in reply));
  });
  const read = async (asked: MessagesRead, signal?: AbortSignal) => {
    const query = chatTree.messagesOf(conversationId).endAt(asked.end).limitToLast(asked.count);
    const reply = (await query.get<Messages>()).value ?? {};
    if (!signal?.aborted) apply(withReply(store.get(), reply, asked), reply);
  };

  const readOlder = useEffectEvent((signal: AbortSignal) => {
    read(olderPage(held), signal).catch((error) => {
      logError(error);
      setFailedAt(oldest);
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once `oldest` is another message, another page is due
  useEffect(() => {
    if (!isLoadingNextPage) return;
    const end = new AbortController();
    readOlder(end.signal);
    return () => end.abort();
  }, [isLoadingNextPage, oldest]);

  const readAgain = useEffectEvent(() => {
    sendReceipts(messages.filter(({ messageKey }) => messageKey >= held.liveFrom));
    const older = olderAgain(held);
    if (older) read(older).catch(logError);
  });
  useEffect(() => {
    if (!isInView) return;
    readAgain();
    return appState.subscribe((state) => state === 'active' && readAgain());
  }, [isInView]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `attempt` listens again
  useEffect(() => {
    if (!isReady) return;
    const updates = withPauses(({ value }: Snapshot) => {
      const newest = value ?? {};
      apply(withNewest(store.get(), newest, waitingMessages.get()), newest);
    });
    const fail = (error?: unknown) => {
      if (error) logError(error);
      setFailed(true);
    };
    const newestPage = () => chatTree.messagesOf(conversationId).limitToLast(MESSAGES_ON_A_PAGE);
    const end = onceConnected(() => newestPage().on<Messages>('value', updates.apply, fail), fail);
    const patience = setTimeout(fail, LOADING_TIMEOUT);
    return () => {
      clearTimeout(patience);
      end();
      updates.end();
    };
  }, [conversationId, isReady, attempt]);

  const deleteMessage = useCallback(
    (message: MessageRow) => {
      const { conversationId, messageKey } = message;
      stopWaitingFor(message.messageId);
      store.set(withDeletion(store.get(), messageKey));
      void deleteForAll({ key: messageKey, deletedFrom: conversationId }).then(() =>
        store.set(withAnswer(store.get())),
      );
      dropAttachment(message).catch(logError);
    },
    [store],
  );

  const failedState = hasFailed ? LoadingState.OFFLINE_NOT_AVAILABLE : LoadingState.FETCHING;
  return {
    messages,
    loadingState: held === NO_MESSAGES ? failedState : LoadingState.FETCHED_AND_AVAILABLE,
    retry: () => {
      setFailed(false);
      setAttempt(attempt + 1);
    },
    loadOlder: () => setScrolledTo(top ?? ''),
    retryNextPage: () => setFailedAt(undefined),
    isLoadingNextPage,
    hasNextPageFailed,
    deleteMessage,
  };
}
