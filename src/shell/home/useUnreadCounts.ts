import { useMemo, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { NotificationEntity } from '../../models/NotificationEntity';
import { useThrottled } from '../../ui/useThrottled';
import type { UnreadCounts } from './GlobalContext';

interface ChatMessage {
  conversationId: string;
  sentBy: number | string;
  readBy?: Record<string, { userId: number | string }> | null;
}

declare module '../../core/events/events' {
  interface Events {
    'chat:messageReceived': [messageId: string, message: ChatMessage];
    /** The conversation's last message was deleted, or the user has left its team. */
    'chat:conversationEmptied': [conversationId: string];
  }
}

function isReadByMe({ sentBy, readBy }: ChatMessage): boolean {
  const me = AppHelper.getAppUser()?.userId;
  return sentBy === me || Object.values(readBy ?? {}).some(({ userId }) => userId === me);
}

/** Counts unread conversations and notifications, as the chat and the notification service report them. */
export function useUnreadCounts(): UnreadCounts {
  const [unreadConversationCount, setConversationCount] = useState(0);
  const [unreadNotificationCount, setNotificationCount] = useState(-1);
  /** Conversation id → whether the user has read its last message. */
  const conversations = useRef(new Map<string, boolean>());
  /** The number of the latest request for the count: replies to earlier ones are dropped. */
  const newest = useRef(0);

  // After the sign-in the chat reports every conversation, so they are counted together a moment later.
  const countConversations = useThrottled(() =>
    setConversationCount([...conversations.current.values()].filter((isRead) => !isRead).length),
  );
  useAppEvent('chat:messageReceived', (_messageId, message) => {
    conversations.current.set(message.conversationId, isReadByMe(message));
    countConversations();
  });
  useAppEvent('chat:conversationEmptied', (conversationId) => {
    conversations.current.delete(conversationId);
    countConversations();
  });

  useAppEvent('inappnotification:refresh', (count) => {
    newest.current += 1;
    const own = newest.current;
    if (count) setNotificationCount(count);
    else {
      void NotificationEntity.fetchNotificationCountAndUpdate({
        callback: ({ notificationsCount }) =>
          own === newest.current && setNotificationCount(notificationsCount),
      });
    }
  });

  return useMemo(
    () => ({ unreadConversationCount, unreadNotificationCount }),
    [unreadConversationCount, unreadNotificationCount],
  );
}
