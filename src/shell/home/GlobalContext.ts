import { createContext } from 'react';

export interface UnreadCounts {
  unreadConversationCount: number;
  /** -1 until the count has loaded. */
  unreadNotificationCount: number;
}

/** The unread counts for the chat tab and the bell in the home's header; empty outside the home. */
export const GlobalContext = createContext<Partial<UnreadCounts>>({});
