import { useState } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { parseJson } from '../../../core/lib/parseJson';
import { readList, readRecords } from '../../../core/lib/readValues';
import { showAlert } from '../../../core/notices';
import { isNo } from '../../../core/requests/failures';
import { showFailure } from '../../../core/showFailure';
import { files as device } from '../../../platform/files';
import { Snackbar } from '../../../ui/dialogs/Snackbar';
import { useDraft } from '../../../ui/useDraft';
import { useLeaveConfirmation, useRestartConfirmation } from '../../../ui/useLeaveConfirmation';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { rememberChangedComment } from '../../ownComments';
import { type AttachedFile, type AttachedFiles, getAllAttachments, noFiles } from './attachedFiles';
import type { CreateBuzzCommentProps } from './CreateBuzzComment';
import { commentDrafts } from './commentDrafts';

/** The text and the files of a comment, and how they are sent. Both are kept until the server has them. */
export function useComment(props: CreateBuzzCommentProps) {
  const { isEditMode, buzzId, buzzPostViewId = 0, replyToCommentId = null, commentToEdit } = props;
  const edited = isEditMode ? commentToEdit : undefined;
  const newestText = props.newestText ?? edited?.textComment ?? '';
  const draft = useDraft(
    edited ? commentDrafts.changeOf(edited.commentId) : commentDrafts.onPost(buzzId),
    true,
  );
  /** The text of a comment that is being edited or sent; null while an edited comment is unchanged. */
  const [ownText, setOwnText] = useState<string | null>(() => {
    const [text, ...begunWith] = edited ? readList<string>(parseJson(draft.text)) : [];
    // Drop the kept text if the comment has since been changed on another device.
    return begunWith.includes(newestText) ? text : null;
  });
  const [files, setFiles] = useState<AttachedFiles>(() => ({
    ...noFiles,
    attachmentFiles: readRecords<AttachedFile>(edited?.commentAttachments),
  }));
  const [deletedAttachmentIds, setDeletedAttachmentIds] = useState<number[]>([]);
  const [isCreatingBuzzComment, setCreatingBuzzComment] = useState(false);
  const myComment = isEditMode || isCreatingBuzzComment ? (ownText ?? newestText) : draft.text;
  // Leaving the screen keeps the text, but loses new files: ask first.
  const hasNewFiles = getAllAttachments(files).some(({ attachmentId }) => !attachmentId);
  useLeaveConfirmation(hasNewFiles);
  useRestartConfirmation(!hasNewFiles && isCreatingBuzzComment);

  const parameters = {
    buzzPostId: buzzId,
    textComment: myComment,
    videoComment: '',
    audioComment: '',
    viewId: buzzPostViewId,
    deletedAttachmentIds,
  };

  /**
   * Runs `work`, which sends the comment or a change to it. Never rejects, as `work` itself shows the user
   * what has failed.
   */
  const during = async (work: () => Promise<void>) => {
    const send = async () => {
      await work().catch((failure) => {
        // The post or the comment answered may have been deleted: a second try would fail as well.
        if (isNo(failure)) {
          props.cancelReply?.();
          props.onBuzzCreated?.(false);
        }
        throw failure;
      });
      // Hide the failure of an earlier try, which asks to try again.
      const { buzz, fileUpload } = CurrentLanguage.Language;
      for (const text of [buzz.alert.commentNotSent, fileUpload.errorUploadingFile]) Snackbar.withdraw(text);
    };
    setCreatingBuzzComment(true);
    if (isEditMode) await send().catch(() => undefined);
    else {
      // Empty the draft now: somebody who leaves and comes back before the reply would send the text twice.
      setOwnText(myComment);
      draft.write('');
      await send().catch((failure) => {
        draft.giveBack(myComment);
        if (!isNo(failure)) props.onReplyNotSent?.();
      });
    }
    setCreatingBuzzComment(false);
  };
  const save = async (request: Promise<unknown>) => {
    try {
      await request;
    } catch (failure) {
      showFailure(CurrentLanguage.Language.buzz.alert.commentNotSent);
      throw failure;
    }
  };
  const upload = async (attached: AttachedFile[], attachmentCount = attached.length) => {
    await BuzzDataHelper.buzzCommentFileUpload({
      buzzPostId: buzzId,
      textComment: myComment,
      viewId: buzzPostViewId,
      attachmentFiles: attached.map(({ uri = '', fileName }) => ({ uri, fileName })),
      commentId: isEditMode ? (replyToCommentId ?? undefined) : undefined,
      attachmentCount,
    });
    setFiles(noFiles);
  };

  const saveAlone = () =>
    during(async () => {
      await save(BuzzDataHelper.saveBuzzPostComment({ ...parameters, replyToCommentId }));
      props.cancelReply?.();
      props.onBuzzCreated?.(!replyToCommentId);
    });
  const saveWithFiles = (attached: AttachedFile[]) =>
    during(async () => {
      await upload(attached);
      if (replyToCommentId) props.cancelReply?.();
      props.onBuzzCreated?.(true);
      props.onUpdate?.();
    });

  const createBuzzPostComment = (all = files) => {
    const attached = getAllAttachments(all);
    if (attached.length === 0) void saveAlone();
    else if (!replyToCommentId) void saveWithFiles(attached);
    else {
      const { buzz, common } = CurrentLanguage.Language;
      showAlert({
        message: buzz.alert.replyTakesNoFiles,
        buttons: [
          ...(myComment.trim() ? [{ text: buzz.replyWithoutFiles, onPress: saveAlone }] : []),
          { text: buzz.commentWithFiles, onPress: () => saveWithFiles(attached) },
          { text: common.cancelText, style: 'cancel' },
        ],
      });
    }
  };

  const updateBuzzComment = (all = files) =>
    void during(async () => {
      const added = getAllAttachments(all).filter(({ attachmentId }) => !attachmentId);
      // The upload can only add files; removing some takes this request.
      if (added.length === 0 || deletedAttachmentIds.length > 0) {
        const commentId = replyToCommentId ?? 0;
        await save(BuzzDataHelper.updateBuzzPostComment({ ...parameters, commentId, replyToCommentId: 0 }));
        setDeletedAttachmentIds([]);
      }
      if (added.length > 0) {
        await upload(added, getAllAttachments(all).length);
        props.onBuzzCreated?.(false);
      }
      rememberChangedComment(replyToCommentId ?? 0, [newestText, edited?.textComment], myComment);
      draft.write('');
      props.onUpdate?.();
    });

  const writeAnew = (text: string) => {
    setOwnText(text);
    // If another device deletes the comment, the list shows it with the text in `edited`: remember that, too.
    const isChanged = text !== '' && text !== newestText;
    draft.write(isChanged ? JSON.stringify([text, newestText, edited?.textComment]) : '');
  };

  return {
    myComment,
    setMyComment: isEditMode ? writeAnew : draft.write,
    /** Leaves an edited comment as it was. */
    cancel() {
      draft.write('');
      props.onCancel?.();
    },
    files,
    setFiles,
    addFile: (kind: keyof AttachedFiles, file: AttachedFile) =>
      setFiles((now) => ({ ...now, [kind]: [...now[kind], file] })),
    removeFile: (kind: keyof AttachedFiles, file: AttachedFile) => {
      const { attachmentId } = file;
      if (attachmentId) setDeletedAttachmentIds((ids) => [...ids, attachmentId]);
      // The recording exists only on this device.
      else if (kind === 'audioAttachments' && file.uri) void device.delete(file.uri).catch(() => undefined);
      setFiles((now) => ({ ...now, [kind]: now[kind].filter((one) => one !== file) }));
    },
    isCreatingBuzzComment,
    send: isEditMode ? updateBuzzComment : createBuzzPostComment,
  };
}
