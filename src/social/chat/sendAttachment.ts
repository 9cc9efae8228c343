import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure, showFailureBriefly } from '../../core/showFailure';
import { completeUpload } from '../../media/uploads/requests';
import { uploadInChunks } from '../../media/uploads/uploadInChunks';
import { logFailure } from '../../models/logFailure';
import { files } from '../../platform/files';
import type { DatabaseReference } from '../../platform/realtimeDatabase';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { observable } from '../../ui/observable';
import { keepAttachment, pathOfAttachment } from './attachmentFiles';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { type Conversation, type MessageType, type OutgoingMessage, UploadStatus } from './chatTypes';
import type { MessageRow } from './messageRows';
import { newMessage } from './sendMessages';

const MEBIBYTE = 1024 * 1024;
const MB_LIMIT = 200;

interface UploadOptions {
  conversation: Conversation;
  onProgressChange: (change: { progress: number; messageId: string }) => void;
  /** Sends videos through the video service. */
  useVideoService?: boolean;
  contextType?: number;
  attachmentId?: number;
}

export interface AttachmentToSend extends UploadOptions {
  path: string;
  /** The name that the picker gives it. */
  fileName?: string;
  /** Called once the file is copied, or has arrived: the original may be deleted. */
  onKept?: () => void;
}

/** The messages whose files this device is sending. */
export const runningUploads = observable<readonly string[]>([]);

function typeOf(extension: string): MessageType {
  if (FileProcessing.isVideoFile(extension)) return 'video';
  return FileProcessing.isAudioFile(extension) ? 'audio' : 'image';
}

const logError = (error: unknown) => logFailure('CreateMessageView', error);

async function during(messageId: string, work: () => Promise<void>) {
  const end = () => runningUploads.set(runningUploads.get().filter((id) => id !== messageId));
  runningUploads.set([...runningUploads.get(), messageId]);
  // After a logout, `work` never settles.
  AppHelper.getSessionEnd().addEventListener('abort', end);
  try {
    await work();
  } finally {
    end();
  }
}

type Written = Pick<OutgoingMessage, 'messageId' | 'conversationId' | 'userId' | 'text' | 'type'>;

/** Uploads the file of a message that is already in the database. Resolves with false after a failure. */
async function sendFile(
  message: Written,
  record: DatabaseReference,
  { path, fileName }: { path: string; fileName: string },
  options: UploadOptions,
): Promise<boolean> {
  const { conversation, onProgressChange, attachmentId } = options;
  const { contextType = FileProcessing.FileContextTypes.FILE_ATTACHMENT } = options;
  const { messageId, type } = message;
  const progressOf = (sent: number, size: number) =>
    (Math.floor(sent / MEBIBYTE) / Math.ceil(size / MEBIBYTE)) * 100;
  onProgressChange({ progress: 0, messageId });
  let url = '';
  try {
    const sent = await uploadInChunks({
      uri: path,
      fileName,
      mimeType: AppHelper.getFileMimeType(fileName),
      useVideoService: options.useVideoService === true && type === 'video',
      onProgress: (bytes, size) => onProgressChange({ progress: progressOf(bytes, size), messageId }),
      signal: new AbortController().signal,
    });
    const completed = await completeUpload({ ...sent, contextId: messageId, contextType, attachmentId });
    url = completed.url ?? '';
    if (!url) throw new Error('The server did not say where the file is');
  } catch (error) {
    logError(error);
    record.update({ uploadStatus: UploadStatus.FAILED }).catch(logError);
    showFailure(CurrentLanguage.Language.fileUpload.errorUploadingFile);
    return false;
  }
  await record.update({ imageUrl: url, uploadStatus: UploadStatus.UPLOADED }).catch(logError);
  onProgressChange({ progress: 0, messageId });
  await ChatConnectionHelper.sendPushNotification(message, conversation);
  return true;
}

/** Writes the message at once, then uploads its file. The others see the message once the file is there. */
export async function sendAttachment(attachment: AttachmentToSend): Promise<void> {
  const { path, conversation, onKept } = attachment;
  const { chat, fileUpload } = CurrentLanguage.Language;
  const fileName = SimpleFileHelper.replaceSpaceInFileName(
    attachment.fileName || SimpleFileHelper.getFileNameFromPath(path),
  );
  const type = typeOf(SimpleFileHelper.getFileExtensionFromFileUrl(attachment.fileName || path));
  const { size } = await files.info(path).catch(() => ({ size: 0 }));
  if (size >= MB_LIMIT * MEBIBYTE) {
    showFailureBriefly(fillTerms(chat.alert.fileLargeErrorText, { limit: MB_LIMIT }));
    return;
  }
  if (size === 0) {
    showFailure(fileUpload.errorUploadingFile);
    return;
  }

  const conversationId = ChatConnectionHelper.getConversationId(conversation.itemId, conversation.isTeam);
  const message = newMessage({ conversationId, type, uploadStatus: UploadStatus.UPLOADING });
  await during(message.messageId, async () => {
    const { record } = ChatConnectionHelper.sendChatMessage(message, message.messageId, conversation);
    const place = { conversationId, messageKey: record.key };
    // Copy the file before it is uploaded: otherwise, its own sender would have to download it.
    const copy = await keepAttachment(place, path, fileName).catch(logError);
    if (copy) onKept?.();
    const isSent = await sendFile(message, record, { path: copy || path, fileName }, attachment);
    // On a full device there is no copy.
    if (!copy && isSent) onKept?.();
  });
}

/**
 * Sends the file of a failed message again, as a new one: the others would not notice a change further up.
 * `onKept` has to delete the failed message.
 */
export async function sendAttachmentAgain(
  message: MessageRow,
  options: Omit<AttachmentToSend, 'path' | 'fileName'>,
): Promise<void> {
  const { messageId } = message;
  if (runningUploads.get().includes(messageId)) return;
  // Hide the failure of the last try, which asks to try again.
  Snackbar.withdraw(CurrentLanguage.Language.fileUpload.errorUploadingFile);
  await during(messageId, async () => sendAttachment({ ...options, path: await pathOfAttachment(message) }));
}
