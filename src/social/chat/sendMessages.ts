import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { postJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import type { DatabaseReference } from '../../platform/realtimeDatabase';
import { observable } from '../../ui/observable';
import { chatTree } from './chatTree';
import type { MessageRecord, OutgoingMessage, SendTarget } from './chatTypes';

/** A message by the signed-in user with what every one of them has. */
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

const recipientsOf = ({ isTeam, itemId, members = [] }: SendTarget) =>
  isTeam ? members.flatMap(({ memberId }) => (memberId ? [String(memberId)] : [])) : [itemId];

export const messageSending = {
  /** Nobody waits for it, and a message stays written without its notice. */
  async sendPushNotification(message: OutgoingMessage, target: SendTarget): Promise<void> {
    const userIds = recipientsOf(target);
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
   * Writes the message, without a connection as soon as there is one again. `stored` says whether the server took
   * it; `record` is the way back to it, for what is still to come.
   */
  sendChatMessage(
    message: OutgoingMessage,
    messageId: string,
    target: SendTarget,
  ): { record: DatabaseReference; stored: Promise<boolean> } {
    const record = chatTree.messagesOf(message.conversationId).push();
    const { text, userId, conversationId, sentOn, type, imageUrl, uploadStatus, metaData } = message;
    const content: MessageRecord = {
      messageText: text,
      sentBy: userId,
      status: 'S',
      conversationId,
      sentOn,
      messageId,
      type,
      imageUrl,
      uploadStatus: uploadStatus || '',
      metaData,
    };
    const store = async () => {
      waitingMessages.set([...waitingMessages.get(), messageId]);
      try {
        await record.set(content);
      } catch (error) {
        logFailure('ChatConnectionHelper', error);
        return false;
      } finally {
        waitingMessages.set(waitingMessages.get().filter((id) => id !== messageId));
      }
      if (!uploadStatus) void messageSending.sendPushNotification(message, target);
      return true;
    };
    return { record, stored: store() };
  },

  async sendTyping(conversationId: string, isTyping: boolean): Promise<void> {
    const typing = chatTree.typingOf(conversationId, AppHelper.getAppUser().userId);
    // An app that closes or sleeps meanwhile would type for ever.
    if (isTyping) void typing.setOnDisconnect(false).catch(() => undefined);
    await typing.set(isTyping).catch((error) => logFailure('ChatConnectionHelper', error));
  },
};
