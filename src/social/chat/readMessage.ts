import { isRecord, readId, readNumber, readRecord, readText, readTime } from '../../core/lib/readValues';
import type { MessageMetaData, MessageRecord } from './chatTypes';

/** The database takes texts of several megabytes, but drawing one would stop the app. */
const drawable = (text: string) => text.slice(0, 50_000);

function readCard(value: unknown): MessageMetaData | undefined {
  const { actionContext, contextId, actionUrl, contextMeta } = readRecord(value);
  const { title, description, thumbnail } = readRecord(contextMeta);
  if (!readText(title) && !readText(description)) return;
  return {
    actionContext: readNumber(actionContext, 0),
    contextId: readId(contextId),
    actionUrl: readText(actionUrl),
    contextMeta: {
      title: drawable(readText(title)),
      description: drawable(readText(description)),
      thumbnail: readText(thumbnail),
    },
  };
}

function readReaders(value: unknown): NonNullable<MessageRecord['readBy']> {
  const readers = Object.entries(readRecord(value)).filter(([, reader]) => isRecord(reader));
  return Object.fromEntries(
    readers.map(([key, { userId, seenOn }]) => [
      key,
      { userId: readNumber(userId, 0), seenOn: readTime(seenOn) },
    ]),
  );
}

/**
 * Reads a message from a record of this conversation; null if it isn't one. Members can write anything into
 * the database, with any program.
 */
export function readMessage(value: unknown, conversationId: string) {
  if (!isRecord(value)) return null;
  const sentBy = readNumber(value.sentBy, 0);
  const { messageText = '', status } = value;
  const hasText = typeof messageText === 'string' || typeof messageText === 'number';
  if (!sentBy || !hasText) return null;
  return {
    messageText: drawable(String(messageText)),
    sentBy,
    readBy: readReaders(value.readBy),
    status: status === 'S' || status === 'D' ? status : undefined,
    conversationId,
    sentOn: readTime(value.sentOn),
    messageId: readText(value.messageId),
    type: readText(value.type) || 'text',
    imageUrl: readText(value.imageUrl),
    uploadStatus: readNumber(value.uploadStatus, 0) || '',
    metaData: readCard(value.metaData),
  } satisfies MessageRecord;
}
