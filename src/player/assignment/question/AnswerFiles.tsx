import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { FileProcessing } from '../../../core/files/FileProcessing';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { showAlert, showSnackbar } from '../../../core/notices';
import { showFailureBriefly } from '../../../core/showFailure';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FileAttachment } from '../../../media/FileAttachment';
import { type FilePickerHandle, FilePickerView } from '../../../media/pickers/FilePickerView';
import type { CompletedUpload } from '../../../media/uploads/requests';
import { UploadSheet } from '../../../media/uploads/UploadSheet';
import type { PickedFile } from '../../../platform/pickers';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useLater } from '../../../ui/useLater';
import { ActivityPlayerHelpers } from '../../ActivityPlayerHelpers';
import type { AssignmentWork } from '../useAssignment';
import { AttachmentSection } from './AttachmentSection';

export type AnswerFilesHandle = Pick<FilePickerHandle, 'openPicker'>;

interface AnswerFilesProps {
  ref: Ref<AnswerFilesHandle>;
  work: AssignmentWork;
  index: number;
  navigation: Navigation;
}

/** The upload sheet waits until the file picker has closed, in milliseconds. */
const SHEET_DELAY = 500;

const size = { maxWidth: 1000, maxHeight: 1000 };
const photoConfig = { ...size, mediaType: 'photo', quality: 0.2 } as const;
const videoConfig = {
  ...size,
  mediaType: 'video',
  quality: 0.7,
  videoQuality: 'medium',
  durationLimit: 120,
} as const;

function askToDelete(onYes: () => void) {
  const { buzz, common } = CurrentLanguage.Language;
  showAlert({
    title: common.alert.deleteConfirmationText,
    message: buzz.alert.deleteAttachmentText,
    buttons: [{ text: common.noText }, { text: common.yesText, style: 'cancel', onPress: onYes }],
  });
}

function toAttachment(reply: CompletedUpload) {
  const attachment = new FileAttachment(reply);
  attachment.setFileUrl(reply.fileName ?? '');
  return attachment;
}

/** The files of an answer. Each is uploaded before it shows here. */
export function AnswerFiles({ ref, work, index, navigation }: AnswerFilesProps) {
  const { assignment, isNotSubmitted } = work;
  const { questionId } = assignment.assignmentQuestions[index];
  const [file, setFile] = useState<PickedFile | null>(null);
  const picker = useRef<FilePickerHandle>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const later = useLater();
  useImperativeHandle(ref, () => ({ openPicker: () => picker.current?.openPicker() }), []);

  const add = (reply: CompletedUpload) => {
    sheet.current?.close();
    setFile(null);
    work.addAttachment(index, toAttachment(reply));
  };

  /** Deletes a file whose upload was cancelled too late. If that fails, show it: the trainer gets it. */
  const takeBack = async (reply: CompletedUpload) => {
    const attachment = toAttachment(reply);
    try {
      await work.deleteAttachment(index, attachment);
    } catch {
      work.addAttachment(index, attachment);
      showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  const remove = async (attachment: FileAttachment) => {
    const { activity, common } = CurrentLanguage.Language;
    const backgroundColor = CurrentTheme.Theme.ALERT;
    showSnackbar({ text: activity.deleting, duration: 'indefinite', backgroundColor });
    try {
      await work.deleteAttachment(index, attachment);
    } catch {
      showFailureBriefly(common.alert.somethingWentWrong);
      return;
    }
    showSnackbar({ text: common.deletedText, backgroundColor });
  };

  return (
    <>
      <AttachmentSection
        attachments={work.answers[index].responseAttachments}
        navigation={navigation}
        canDownload={false}
        onDelete={isNotSubmitted ? (attachment) => askToDelete(() => void remove(attachment)) : undefined}
      />
      <FilePickerView
        ref={picker}
        showMultipleOptions
        fileType={FileAttachment.AttachmentTypes.FILE}
        cameraConfig={photoConfig}
        videoConfig={videoConfig}
        {...ActivityPlayerHelpers.getAssignmentFilePickerOptions(
          assignment.isAttachmentAllowed(),
          assignment.isWebCamAllowed(),
        )}
        onFileStatusChange={({ error, response }) => {
          if (error || !response?.uri) return;
          setFile(response);
          later(() => sheet.current?.open(), SHEET_DELAY);
        }}
      />
      <UploadSheet
        ref={sheet}
        fileResponse={file}
        contextType={FileProcessing.FileContextTypes.ASSIGNMENT_RESPONSE}
        contextId={questionId}
        onUploadComplete={add}
        onLateUpload={(reply) => void takeBack(reply)}
        onUploadCancel={() => {
          sheet.current?.close();
          showFailureBriefly(CurrentLanguage.Language.fileUpload.fileUploadCancelled);
        }}
      />
    </>
  );
}
