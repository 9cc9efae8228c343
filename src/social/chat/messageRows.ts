import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber, readRecord } from '../../core/lib/readValues';
import { type ChatUser, type MessageMetaData, UploadStatus } from './chatTypes';
import { readMessage } from './readMessage';

/** How many of the newest messages are listened to, and how many older ones are loaded at once. */
export const MESSAGES_ON_A_PAGE = 20;

/** One message as the window shows it. */
export interface MessageRow {
  /** The message's key in the database. Sorted keys give the order in which messages were sent. */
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

/** Messages by key, as the database has them: other people wrote them, so they may hold anything. */
export type Messages = Record<string, unknown>;

/** An attachment whose file is on its way, or did not arrive. */
export const isUnsent = ({ uploadStatus }: Pick<MessageRow, 'uploadStatus'>) =>
  uploadStatus === UploadStatus.UPLOADING || uploadStatus === UploadStatus.FAILED;

/** Hides other people's attachments until they are uploaded. */
export const isVisible = (message: Pick<MessageRow, 'userId' | 'uploadStatus'>) =>
  message.userId === AppHelper.getAppUser().userId || !isUnsent(message);

function senderOf(userId: number, users: ChatUser[]) {
  const me = AppHelper.getAppUser();
  if (userId === me.userId) return { displayName: `${me.firstName} ${me.lastName}`, author: me.userName };
  const sender = users.find((user) => String(user.userId) === String(userId));
  const { unknownSender } = CurrentLanguage.Language.chat;
  return { displayName: sender?.userFullName ?? unknownSender, author: sender?.userName ?? unknownSender };
}

/** Who has written the messages: an entry for each. */
export const sendersOf = (messages: Messages): number[] =>
  Object.values(messages).flatMap((message) => readNumber(readRecord(message).sentBy, 0) || []);

/** The ids of senders who are not among these people. */
export function unknownSenders(senders: (number | string)[], users: ChatUser[]): string[] {
  const known = new Set([AppHelper.getAppUser().userId, ...users.map(({ userId }) => userId)].map(String));
  return [...new Set(senders.map(String))].filter((id) => !known.has(id));
}

/** Skips records without a message, such as a "read" mark that arrived after its message was deleted. */
export const toRows = (messages: Messages | null, users: ChatUser[], conversationId: string): MessageRow[] =>
  Object.entries(messages ?? {}).flatMap(([messageKey, written]) => {
    const record = readMessage(written, conversationId);
    if (!record) return [];
    const { messageText: text, sentOn, sentBy: userId, readBy, ...others } = record;
    return {
      ...others,
      messageKey,
      text,
      sentOn: new Date(sentOn),
      userId,
      readBy: Object.values(readBy),
      ...senderOf(userId, users),
    };
  });

/** The last message that can be shown: unfinished uploads and invalid records may follow it. */
export function lastVisible(messages: Messages | null, conversationId: string) {
  for (const [key, written] of Object.entries(messages ?? {}).reverse()) {
    const message = readMessage(written, conversationId);
    if (message && isVisible({ ...message, userId: message.sentBy })) return { key, message };
  }
}

/**
 * Returns a function that makes a conversation's rows from its messages. A message that looks the same as last time
 * keeps its row, so that it isn't rendered again. Reading messages takes time: the same record isn't read again.
 */
export function createRowCache(conversationId: string) {
  let latest = { records: {} as Messages, users: [] as ChatUser[], rows: new Map<string, MessageRow>() };
  return (records: Messages, users: ChatUser[]): MessageRow[] => {
    const before = latest;
    const rows = Object.entries(records).flatMap(([key, record]) => {
      const old = before.rows.get(key);
      if (old && record === before.records[key] && users === before.users) return old;
      const [row] = toRows({ [key]: record }, users, conversationId);
      return (JSON.stringify(row) === JSON.stringify(old) ? old : row) ?? [];
    });
    latest = { records, users, rows: new Map(rows.map((row) => [row.messageKey, row])) };
    return rows;
  };
}

/** The keys of what somebody else wrote and the user has not seen yet. */
export function unreadKeys(rows: MessageRow[]): string[] {
  const me = AppHelper.getAppUser().userId;
  return rows
    .filter(({ userId, readBy }) => userId !== me && !readBy.some((reader) => reader.userId === me))
    .map(({ messageKey }) => messageKey);
}
