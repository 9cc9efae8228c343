import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { FileProcessing } from '../../../core/files/FileProcessing';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readList } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { isNo, mayHaveArrived } from '../../../core/requests/failures';
import { sendCommandWithReply } from '../../../core/requests/sendCommand';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../../core/showFailure';
import { FileAttachment } from '../../../media/FileAttachment';
import { AttachmentModal, type AttachmentModalHandle } from '../../../media/pickers/AttachmentModal';
import type { CompletedUpload } from '../../../media/uploads/requests';
import type { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { BuzzPostItemAttachment } from '../../../models/buzz/BuzzPostItemAttachment';
import { noticeIfSlow } from '../../../ui/dialogs/noticeIfSlow';
import { useIsInFront } from '../../../ui/useIsInFront';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { askToRemove } from './askToRemove';

const ignore = () => {};

/**
 * Files that the server has been asked to delete, even if its reply was lost or came after the editor was closed.
 * It refuses to delete them again.
 */
const maybeDeleted = new Set<number>();

/** The server keeps a file only once it knows that the post has it. */
const keepAttachment = (attachmentId: number) =>
  sendCommandWithReply(AppHelper.getApiUrl(`api/buzz/updateAttachmentState/${urlPart(attachmentId)}/true`));

/** The files of a post, which are uploaded as soon as they are picked. */
export function usePostAttachments(post: BuzzPostItem) {
  const [postAttachments, setPostAttachments] = useState(post.attachments);
  const [isAttaching, setAttaching] = useState(false);
  const sheet = useRef<AttachmentModalHandle>(null);
  const isInFront = useIsInFront();

  /** Adds an uploaded file to the post. Rejects if that fails, so that the user can send the file again. */
  const onAttachmentProcessComplete = async (reply: CompletedUpload) => {
    // Somebody may be writing on another screen by then.
    if (isInFront()) Keyboard.dismiss();
    const attachment = new BuzzPostItemAttachment(reply);
    attachment.setFileUrl(reply.fileName ?? '');
    setAttaching(true);
    try {
      await keepAttachment(attachment.attachmentId);
      setPostAttachments((all) => [...all, attachment]);
    } finally {
      setAttaching(false);
    }
  };

  const deleteAttachment = async ({ attachmentId }: BuzzPostItemAttachment) => {
    const mayBeGone = maybeDeleted.has(attachmentId);
    maybeDeleted.add(attachmentId);
    try {
      await noticeIfSlow(BuzzDataHelper.deleteBuzzPostAttachment(attachmentId));
    } catch (failure) {
      if (!mayBeGone && !mayHaveArrived(failure)) maybeDeleted.delete(attachmentId);
      if (!mayBeGone || !isNo(failure)) {
        showFailure(CurrentLanguage.Language.buzz.alert.attachmentNotRemoved);
        return;
      }
    }
    setPostAttachments((all) => all.filter((one) => one.attachmentId !== attachmentId));
  };
  const showDeleteAttachmentPopup = (attachment: BuzzPostItemAttachment) =>
    askToRemove(
      CurrentLanguage.Language.common.alert.confirmationText,
      () => void deleteAttachment(attachment),
    );

  const view = (
    <AttachmentModal
      ref={sheet}
      showMultipleOptions
      hideCameraOption
      hideAudioOption={false}
      hideVideoOption={false}
      fileType={FileAttachment.AttachmentTypes.FILE}
      attachmentType={FileAttachment.MediaTypes.FILE}
      contextId={post.buzzPostId}
      contextType={FileProcessing.FileContextTypes.BUZZ}
      allowedFileTypes={readList(ApplicationSettingsHelper.allowedFileTypes.Riru)}
      onProcessComplete={onAttachmentProcessComplete}
      onProcessAborted={ignore}
    />
  );
  return { postAttachments, isAttaching, sheet, showDeleteAttachmentPopup, view };
}
