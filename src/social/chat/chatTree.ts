import { AppHelper } from '../../core/AppHelper';
import {
  type DatabaseQuery,
  type DatabaseReference,
  realtimeDatabase,
} from '../../platform/realtimeDatabase';

/** Where the chat's data lies. Each organisation has a branch of its own. */
const at = (path: string): DatabaseReference =>
  realtimeDatabase.ref(`/${AppHelper.getAppUser().dbPointer.toLowerCase()}/${path}`);

export const chatTree = {
  conversationsOf: (userId: number) => at(`users/${userId}/conversations`),
  pinnedConversationsOf: (userId: number) => at(`users/${userId}/preferences/pinnedConversations`),
  messagesOf: (conversationId: string) => at(`conversation/${conversationId}/messageDetails/messages`),
  /** The misspelt segment is what every device reads. */
  typingOf: (conversationId: string, userId: number) =>
    at(`conversation/${conversationId}/messageDetails/typyingInfo/${userId}`),
  presenceOf: (userId: number) => at(`presence/${userId}`),
  teams: () => at('teams'),
};

/** One value; without a connection it comes when there is one again, where `get` gives up. */
export const readOnce = <Value>(query: DatabaseQuery): Promise<Value | null> =>
  new Promise((resolve, reject) => {
    let end: (() => void) | undefined;
    let isRead = false;
    end = query.on<Value>(
      'value',
      ({ value }) => {
        isRead = true;
        end?.();
        resolve(value);
      },
      reject,
    );
    if (isRead) end();
  });

/** A conversation's id is made on each device; both people get the same one. */
export function getConversationId(id: number | string, isTeam: boolean): string {
  const itemId = Number.parseInt(String(id), 10);
  if (isTeam) return `conv_team_${itemId}`;
  const pair = [AppHelper.getAppUser().userId, itemId].sort((left, right) => left - right);
  return `conv_private_${pair.join('_')}`;
}

export const isPrivate = (conversationId: string) => conversationId.includes('_private_');

/** The other person of a private conversation; nobody in one with oneself. */
export function otherUserOf(conversationId: string): number | undefined {
  const me = AppHelper.getAppUser().userId;
  return conversationId
    .split('_')
    .slice(2)
    .map((part) => Number.parseInt(part, 10))
    .find((userId) => !Number.isNaN(userId) && userId !== me);
}

/** Others write into the user's list of conversations: only what `getConversationId` makes is one. */
export function isOwnPrivate(id: unknown): id is string {
  const other = typeof id === 'string' && isPrivate(id) ? otherUserOf(id) : undefined;
  return other !== undefined && id === getConversationId(other, false);
}
