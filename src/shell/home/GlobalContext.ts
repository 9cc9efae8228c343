import { createContext } from 'react';

export interface UnreadCounts {
  unreadConversationCount: number;
  /** -1 until it has been fetched. */
  unreadNotificationCount: number;
}

/** What the chat tab and the bell of the home header count; empty outside the signed-in home. */
export const GlobalContext = createContext<Partial<UnreadCounts>>({});
