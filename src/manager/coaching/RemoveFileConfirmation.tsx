import { type Ref, useImperativeHandle, useRef } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../ui/dialogs/BottomConfirmationModal';
import type { CoachingFile } from './CoachingFilePicker';

export interface RemoveFileHandle {
  ask(file: CoachingFile): void;
}

interface RemoveFileConfirmationProps {
  ref: Ref<RemoveFileHandle>;
  attachmentFiles: CoachingFile[];
  setAttachmentFiles: (files: CoachingFile[]) => void;
}

/** Asks before removing a file from a coaching. */
export function RemoveFileConfirmation({
  ref,
  attachmentFiles,
  setAttachmentFiles,
}: RemoveFileConfirmationProps) {
  const box = useRef<ModalBoxHandle>(null);
  const fileToRemove = useRef<CoachingFile>(undefined);
  useImperativeHandle(
    ref,
    () => ({
      ask: (file) => {
        fileToRemove.current = file;
        box.current?.open();
      },
    }),
    [],
  );
  const { common, fileUpload, module } = CurrentLanguage.Language;
  return (
    <BottomConfirmationModal
      forwardedRef={box}
      title={common.alert.deleteConfirmationText}
      message={fileUpload.deleteFileAlertMessage}
      cancelButtonText={module.cancelText}
      submitButtonText={common.deleteText}
      onCancel={() => box.current?.close()}
      onSubmit={() => {
        setAttachmentFiles(attachmentFiles.filter((file) => file !== fileToRemove.current));
        box.current?.close();
      }}
    />
  );
}
