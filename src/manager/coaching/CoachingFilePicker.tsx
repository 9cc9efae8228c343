import { type Ref, useRef, useState } from 'react';
import { type FilePickerHandle, FilePickerView } from '../../media/pickers/FilePickerView';
import type { CompletedUpload } from '../../media/uploads/requests';
import { UploadSheet } from '../../media/uploads/UploadSheet';
import type { PickedFile } from '../../platform/pickers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useLater } from '../../ui/useLater';

/** A file that was just picked and uploaded, or that a saved coaching has already. */
export type CoachingFile = Partial<PickedFile> & CompletedUpload;

interface CoachingFilePickerProps {
  /** Start with its `openPhotosAndVideos`, `openVideo` or `openAudioRecordingModal`. */
  ref: Ref<FilePickerHandle>;
  onUploaded: (file: CoachingFile) => void;
}

/** The upload sheet can't open while the system's picker is still closing. */
const PAUSE = 300;

const videoSettings = {
  mediaType: 'video',
  videoQuality: 'medium',
  quality: 0.7,
  maxWidth: 1000,
  maxHeight: 1000,
  durationLimit: 120,
} as const;

/** Takes a file for a coaching and uploads it. A failed upload can be tried again. */
export function CoachingFilePicker({ ref, onUploaded }: CoachingFilePickerProps) {
  const [pending, setPending] = useState<PickedFile | null>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const later = useLater();
  return (
    <>
      <FilePickerView
        ref={ref}
        showMultipleOptions
        hideAudio={false}
        videoConfig={videoSettings}
        onFileStatusChange={({ error, response }) => {
          if (error || !response?.uri) return;
          setPending(response);
          later(() => sheet.current?.open(), PAUSE);
        }}
      />
      <UploadSheet
        ref={sheet}
        useVideoService
        fileResponse={pending}
        onUploadCancel={() => sheet.current?.close()}
        onUploadComplete={(reply) => {
          sheet.current?.close();
          onUploaded({ ...pending, ...reply });
          setPending(null);
        }}
      />
    </>
  );
}
