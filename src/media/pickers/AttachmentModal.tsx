import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { PickedFile } from '../../platform/pickers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useLater } from '../../ui/useLater';
import type { CompletedUpload } from '../uploads/requests';
import { UploadSheet } from '../uploads/UploadSheet';
import { type FilePickerHandle, FilePickerView } from './FilePickerView';

export interface AttachmentModalHandle {
  /** Opens the picker or, without `showMultipleOptions`, the upload of a file picked before. */
  open(): void;
  openCamera(): void;
  openVideo(): void;
  openAudio(): void;
}

interface AttachmentModalProps {
  ref?: Ref<AttachmentModalHandle>;
  contextId?: number | string;
  contextType?: number | string;
  /** Attaches the uploaded file. If this rejects, the user sees that the upload failed. */
  onProcessComplete: (reply: CompletedUpload) => void | Promise<void>;
  /** Called when the user cancels the upload. */
  onProcessAborted: (isAborted: true) => void;
  /** Called after the upload sheet has closed. */
  onClosingState?: () => void;
  showMultipleOptions?: boolean;
  allowedFileTypes?: string[];
  hideCameraOption?: boolean;
  hideAudioOption?: boolean;
  hideVideoOption?: boolean;
  fileType?: number;
  /** Accepted from callers, but has no effect. */
  attachmentType?: number;
  isIntendedTouch?: (isIntended: boolean) => void;
}

const toInteger = (id: number | string | undefined) =>
  id === undefined ? undefined : Number.parseInt(String(id), 10);

/** Lets the user pick a file, then uploads it for the record that `contextId` and `contextType` name. */
export function AttachmentModal(props: AttachmentModalProps) {
  const [file, setFile] = useState<PickedFile | null>(null);
  const picker = useRef<FilePickerHandle>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const isUploaded = useRef(false);
  const later = useLater();

  const soon = (run: () => void) => {
    later(run, 300);
  };

  useImperativeHandle(props.ref, () => ({
    open: () => {
      if (props.showMultipleOptions || !file) picker.current?.openPicker();
      else sheet.current?.open();
    },
    openCamera: () => picker.current?.openCamera(),
    openVideo: () => picker.current?.openVideo(),
    openAudio: () => picker.current?.openAudioRecordingModal(),
  }));

  return (
    <>
      <FilePickerView
        ref={picker}
        showMultipleOptions={props.showMultipleOptions}
        hideCamera={props.hideCameraOption}
        hideAudio={props.hideAudioOption}
        hideVideo={props.hideVideoOption}
        fileType={props.fileType}
        allowedFileTypes={props.allowedFileTypes}
        isUploadRestrictionEnabled
        onFileStatusChange={({ error, response }) => {
          if (error || !response?.uri) return;
          setFile(response);
          soon(() => sheet.current?.open());
        }}
      />
      <UploadSheet
        ref={sheet}
        box={{
          backButtonClose: true,
          animationDuration: 250,
          backdropColor: CurrentTheme.Theme.WHITE,
          backdropOpacity: 0.2,
          style: styles.sheet,
          onClosed: () => {
            if (isUploaded.current) setFile(null);
            isUploaded.current = false;
            props.onClosingState?.();
          },
        }}
        fileResponse={file}
        contextId={toInteger(props.contextId)}
        contextType={toInteger(props.contextType)}
        onUploadCancel={() => {
          sheet.current?.close();
          props.onProcessAborted(true);
        }}
        onUploadComplete={async (reply) => {
          await props.onProcessComplete(reply);
          isUploaded.current = true;
          soon(() => sheet.current?.close());
        }}
      />
    </>
  );
}

const styles = AppStyleSheet.create({
  sheet: { borderTopStartRadius: 10, borderTopEndRadius: 10 },
});
