import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { showFailure, showFailureBriefly } from '../../core/showFailure';
import { completeUpload } from '../../media/uploads/requests';
import { uploadInChunks } from '../../media/uploads/uploadInChunks';
import { logFailure } from '../../models/logFailure';
import { files } from '../../platform/files';
import { dropAttachment, keepAttachment } from './attachmentFiles';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { type Conversation, type MessageType, UploadStatus } from './chatTypes';
import { newMessage } from './sendMessages';

const MEBIBYTE = 1024 * 1024;
const MB_LIMIT = 200;

export interface AttachmentToSend {
  path: string;
  /** As the picker names it. */
  fileName?: string;
  conversation: Conversation;
  onProgressChange: (change: { progress: number; messageId: string }) => void;
  /** Sends films through the video service. */
  useVideoService?: boolean;
  contextType?: number;
  attachmentId?: number;
}

function typeOf(extension: string): MessageType {
  if (FileProcessing.isVideoFile(extension)) return 'video';
  return FileProcessing.isAudioFile(extension) ? 'audio' : 'image';
}

const note = (error: unknown) => logFailure('CreateMessageView', error);

/** Writes the message at once and sends its file after it. The others see it when the file is there. */
export async function sendAttachment(attachment: AttachmentToSend): Promise<void> {
  const { path, conversation, onProgressChange } = attachment;
  const { chat, fileUpload } = CurrentLanguage.Language;
  const fileName = SimpleFileHelper.replaceSpaceInFileName(
    attachment.fileName || SimpleFileHelper.getFileNameFromPath(path),
  );
  const type = typeOf(SimpleFileHelper.getFileExtensionFromFileUrl(attachment.fileName || path));
  const { size } = await files.info(path).catch(() => ({ size: 0 }));
  if (size >= MB_LIMIT * MEBIBYTE) {
    showFailureBriefly(inOwnTerms(chat.alert.fileLargeErrorText, { limit: MB_LIMIT }));
    return;
  }
  if (size === 0) {
    showFailure(fileUpload.errorUploadingFile);
    return;
  }

  const conversationId = ChatConnectionHelper.getConversationId(conversation.itemId, conversation.isTeam);
  const message = newMessage({ conversationId, type, uploadStatus: UploadStatus.UPLOADING });
  const { messageId } = message;
  const { record } = ChatConnectionHelper.sendChatMessage(message, messageId, conversation);
  const place = { conversationId, messageKey: record.key };
  // Beside the upload, so that the sender's own picture is there as soon as it has arrived.
  const kept = keepAttachment(place, path, fileName).catch(note);
  const fail = (error: unknown) => {
    note(error);
    record.update({ uploadStatus: UploadStatus.FAILED }).catch(note);
    void kept.then(() => dropAttachment(place)).catch(note);
  };

  const progressOf = (sent: number) => (Math.floor(sent / MEBIBYTE) / Math.ceil(size / MEBIBYTE)) * 100;
  onProgressChange({ progress: 0, messageId });
  const { contextType = FileProcessing.FileContextTypes.FILE_ATTACHMENT, attachmentId } = attachment;
  let url = '';
  try {
    const sent = await uploadInChunks({
      uri: path,
      fileName,
      mimeType: AppHelper.getFileMimeType(fileName),
      useVideoService: attachment.useVideoService === true && type === 'video',
      onProgress: (bytes) => onProgressChange({ progress: progressOf(bytes), messageId }),
      signal: new AbortController().signal,
    });
    const completed = await completeUpload({ ...sent, contextId: messageId, contextType, attachmentId });
    url = completed.url ?? '';
    if (!url) throw new Error('The server did not say where the file is');
  } catch (error) {
    fail(error);
    showFailure(fileUpload.errorUploadingFile);
    return;
  }
  await record.update({ imageUrl: url, uploadStatus: UploadStatus.UPLOADED }).catch(note);
  onProgressChange({ progress: 0, messageId });
  await ChatConnectionHelper.sendPushNotification(message, conversation);
}
