import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { postJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import type { DatabaseReference } from '../../platform/realtimeDatabase';
import { observable } from '../../ui/observable';
import { restoreDraft } from '../../ui/useDraft';
import { belongsToTeam } from './chatListRules';
import { chatTree, readOnce } from './chatTree';
import { type MessageRecord, type OutgoingMessage, type SendTarget, UploadStatus } from './chatTypes';
import { conversationLists } from './conversationLists';
import { fetchListedMembers } from './requests';
import { type UnsentDeletion, type UnsentMessage, unsentMessages } from './unsentMessages';

/** A new message by the signed-in user: `content`, and defaults for all other fields. */
export function newMessage(
  content: Pick<OutgoingMessage, 'conversationId'> & Partial<OutgoingMessage>,
): OutgoingMessage {
  const { firstName, lastName, userName, userId } = AppHelper.getAppUser();
  return {
    text: '',
    sentOn: Date.now(),
    displayName: `${firstName} ${lastName}`,
    author: userName,
    userId,
    messageId: SimpleFileHelper.guidGenerator(),
    readBy: [],
    type: 'text',
    imageUrl: '',
    ...content,
  };
}

/** The ids of messages that the server has not taken yet. */
export const waitingMessages = observable<readonly string[]>([]);

export const stopWaitingFor = (messageId: string) =>
  waitingMessages.set(waitingMessages.get().filter((id) => id !== messageId));

/** How many people a team's list may name besides the members that the chat was opened with. */
const OTHERS = 500;

const idsOf = (people: { memberId?: number; userId?: number | string }[]) =>
  people.flatMap(({ memberId, userId }) => (memberId || userId ? [String(memberId || userId)] : []));

/** Whom to notify. Asks for a team's members each time: somebody may have left or joined since the last message. */
async function recipientsOf({ isTeam, itemId, members }: SendTarget) {
  if (!isTeam) return [itemId];
  const known = idsOf(members ?? []);
  if (known.length === 0) return [];
  const limit = known.length + OTHERS;
  const listed = await fetchListedMembers(itemId, limit).catch(() => []);
  const present = idsOf(listed.filter(belongsToTeam));
  // The sender is in the team: an empty list only means that the server can't say who else is. A list as
  // long as the limit may lack some members.
  const isWhole = present.length > 0 && listed.length < limit;
  return isWhole ? present : [...new Set([...present, ...known])];
}

const contentOf = (message: OutgoingMessage): MessageRecord => ({
  messageText: message.text,
  sentBy: message.userId,
  status: 'S',
  conversationId: message.conversationId,
  sentOn: message.sentOn,
  messageId: message.messageId,
  type: message.type,
  imageUrl: message.imageUrl,
  uploadStatus: message.uploadStatus || '',
  metaData: message.metaData,
});

/** Writes the message; true once the server has taken it. Offline, this waits for the connection. */
async function store(
  record: DatabaseReference,
  message: OutgoingMessage,
  target: SendTarget,
): Promise<boolean> {
  const { messageId, uploadStatus } = message;
  waitingMessages.set([...waitingMessages.get(), messageId]);
  void unsentMessages.keep({ key: record.key, message, target });
  let isDeleted = false;
  try {
    await record.set(contentOf(message));
    // Deleting an unsent message takes it off this list: then nobody is notified of it.
    isDeleted = !waitingMessages.get().includes(messageId);
  } catch (error) {
    logFailure('ChatConnectionHelper', error);
    return false;
  } finally {
    stopWaitingFor(messageId);
    // If the message was deleted, the list has its deletion instead, which the server may not know yet.
    if (!isDeleted) void unsentMessages.drop(record.key);
  }
  if (!uploadStatus && !isDeleted) void messageSending.sendPushNotification(message, target);
  return true;
}

async function sendKept({ key, message, target }: UnsentMessage) {
  if (waitingMessages.get().includes(message.messageId)) return;
  const { conversationId } = message;
  const record = chatTree.messagesOf(conversationId).child(key);
  // The server may have taken the message just before the app closed.
  if (await readOnce(record)) {
    await unsentMessages.drop(key);
    return;
  }
  // The app may also have closed before the conversation was added to the other person's list.
  await conversationLists.createConversation(conversationId, target.itemId);
  // Its writer may have deleted it while the messages before it were sent.
  const isWanted = (await unsentMessages.read()).some((one) => one.key === key && 'message' in one);
  if (!isWanted) return;
  // Closing the app has ended the upload.
  const uploadStatus = message.uploadStatus && UploadStatus.FAILED;
  const isStored = await store(record, { ...message, uploadStatus }, target);
  if (!isStored && message.text) restoreDraft(conversationId, message.text);
}

/** Deletes a message for everybody; offline, once there is a connection, even if the app is closed until then. */
export async function deleteForAll(deletion: UnsentDeletion): Promise<void> {
  const { key, deletedFrom } = deletion;
  void unsentMessages.keepDeletion(deletion);
  await chatTree
    .messagesOf(deletedFrom)
    .child(key)
    .remove()
    .catch((error) => logFailure('ChatConnectionHelper', error));
  await unsentMessages.drop(key);
}

/** Sends what was still unsent when the app closed, oldest first. */
export async function sendUnsentMessages(): Promise<void> {
  for (const unsent of await unsentMessages.read()) {
    if ('deletedFrom' in unsent) void deleteForAll(unsent);
    else await sendKept(unsent);
  }
}

export const messageSending = {
  /** Notifies the recipients. Never rejects: the message stays sent, even if nobody could be notified. */
  async sendPushNotification(
    message: Pick<OutgoingMessage, 'userId' | 'text' | 'conversationId'>,
    target: SendTarget,
  ): Promise<void> {
    const userIds = await recipientsOf(target);
    if (userIds.length === 0) return;
    const notice = {
      userIds,
      isTeam: target.isTeam,
      contextIdentifier: target.itemId,
      senderId: message.userId,
      messageText: message.text,
      conversationId: message.conversationId,
      eventType: notificationEventTypes.CHAT,
    };
    await postJson(AppHelper.getApiUrl('api/user/sendPushNotification'), notice).catch(() => undefined);
  },

  /**
   * Writes the message; offline, once there is a connection. `stored` says whether the server took it.
   * `record` is its place in the database, for later changes such as the address of its file.
   */
  sendChatMessage(
    message: OutgoingMessage,
    _messageId: string,
    target: SendTarget,
  ): { record: DatabaseReference; stored: Promise<boolean> } {
    const record = chatTree.messagesOf(message.conversationId).push();
    return { record, stored: store(record, message, target) };
  },

  async sendTyping(conversationId: string, isTyping: boolean): Promise<void> {
    const typing = chatTree.typingOf(conversationId, AppHelper.getAppUser().userId);
    // Has the server reset this when the app disconnects: otherwise, the user would seem to type forever.
    if (isTyping) void typing.setOnDisconnect(false).catch(() => undefined);
    await typing.set(isTyping).catch((error) => logFailure('ChatConnectionHelper', error));
  },
};
