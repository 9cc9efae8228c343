import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { ChatUser, MessageMetaData, MessageRecord } from './chatTypes';

/** How many messages are listened to, and read at once. */
export const MESSAGES_ON_A_PAGE = 20;

/** One message as the window shows it. */
export interface MessageRow {
  /** Its key in the database: keys sort as the messages came. */
  messageKey: string;
  messageId: string;
  conversationId: string;
  text: string;
  type: string;
  /** The stored address of the attachment. */
  imageUrl: string;
  uploadStatus?: number | '';
  metaData?: MessageMetaData;
  status?: string;
  sentOn: Date;
  userId: number;
  readBy: { userId: number; seenOn: number }[];
  displayName: string;
  author: string;
}

export type Messages = Record<string, MessageRecord>;

function senderOf(userId: number, users: ChatUser[]) {
  const me = AppHelper.getAppUser();
  if (userId === me.userId) return { displayName: `${me.firstName} ${me.lastName}`, author: me.userName };
  const sender = users.find((user) => String(user.userId) === String(userId));
  const { unknownSender } = CurrentLanguage.Language.chat;
  return { displayName: sender?.userFullName ?? unknownSender, author: sender?.userName ?? unknownSender };
}

/** In the order of the keys. What is left of a deleted message, when a mark came late, is no message. */
export const toRows = (messages: Messages | null, users: ChatUser[]): MessageRow[] =>
  Object.entries(messages ?? {})
    .filter(([, { sentBy }]) => sentBy)
    .map(([messageKey, record]) => ({
      messageKey,
      messageId: record.messageId,
      conversationId: record.conversationId,
      text: record.messageText ?? '',
      type: record.type || 'text',
      imageUrl: record.imageUrl ?? '',
      uploadStatus: record.uploadStatus,
      metaData: record.metaData,
      status: record.status,
      sentOn: new Date(record.sentOn),
      userId: record.sentBy,
      readBy: Object.values(record.readBy ?? {}),
      ...senderOf(record.sentBy, users),
    }));

/** A row that has not changed stays the same object, so that it is not drawn again. */
function keepSame(held: MessageRow[], rows: MessageRow[]): MessageRow[] {
  const before = new Map(held.map((row) => [row.messageKey, row]));
  return rows.map((row) => {
    const old = before.get(row.messageKey);
    return old && JSON.stringify(old) === JSON.stringify(row) ? old : row;
  });
}

/** The newest part takes its place; older rows stay, unless messages may be missing between them and it. */
export function withNewest(held: MessageRow[], newest: MessageRow[]): MessageRow[] {
  const rows = keepSame(held, newest);
  const [first] = rows;
  const isJoined = held.some(({ messageKey }) => messageKey >= first?.messageKey);
  if (newest.length < MESSAGES_ON_A_PAGE || !isJoined) return rows;
  return [...held.filter(({ messageKey }) => messageKey < first.messageKey), ...rows];
}

/** The keys of what somebody else wrote and the user has not seen yet. */
export function unreadKeys(rows: MessageRow[]): string[] {
  const me = AppHelper.getAppUser().userId;
  return rows
    .filter(({ userId, readBy }) => userId !== me && !readBy.some((reader) => reader.userId === me))
    .map(({ messageKey }) => messageKey);
}
