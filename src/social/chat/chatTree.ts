import { AppHelper } from '../../core/AppHelper';
import {
  type DatabaseQuery,
  type DatabaseReference,
  realtimeDatabase,
} from '../../platform/realtimeDatabase';

/** A place in the chat's database, in the branch of the user's organisation. */
const at = (path: string): DatabaseReference =>
  realtimeDatabase.ref(`/${AppHelper.getAppUser().dbPointer.toLowerCase()}/${path}`);

export const chatTree = {
  conversationsOf: (userId: number) => at(`users/${userId}/conversations`),
  pinnedConversationsOf: (userId: number) => at(`users/${userId}/preferences/pinnedConversations`),
  messagesOf: (conversationId: string) => at(`conversation/${conversationId}/messageDetails/messages`),
  /** `typyingInfo` is misspelt in the database, where every device reads it. */
  typingOf: (conversationId: string, userId: number) =>
    at(`conversation/${conversationId}/messageDetails/typyingInfo/${userId}`),
  presenceOf: (userId: number) => at(`presence/${userId}`),
  teams: () => at('teams'),
};

/** Reads one value. Offline, it waits for the connection, where `get` would fail. */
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
    .map((part) => Number.parseInt(part, 10))
    .find((userId) => !Number.isNaN(userId) && userId !== me);
}

/** Checks an entry of the user's list of conversations, where other people can write anything. */
export function isOwnPrivate(id: unknown): id is string {
  const other = typeof id === 'string' && isPrivate(id) ? otherUserOf(id) : undefined;
  return other !== undefined && id === getConversationId(other, false);
}
