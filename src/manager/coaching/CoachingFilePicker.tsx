import { type Ref, useEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { type FilePickerHandle, FilePickerView } from '../../media/pickers/FilePickerView';
import type { CompletedUpload } from '../../media/uploads/requests';
import { UploadSheet } from '../../media/uploads/UploadSheet';
import type { PickedFile } from '../../platform/pickers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';

/** Picked and uploaded here, or saved with a coaching before. */
export type CoachingFile = Partial<PickedFile> & CompletedUpload;

interface CoachingFilePickerProps {
  /** `openPhotosAndVideos`, `openVideo` or `openAudioRecordingModal` begins. */
  ref: Ref<FilePickerHandle>;
  onUploaded: (file: CoachingFile) => void;
}

/** Systems open no window of theirs while another one is on its way out. */
const PAUSE = 300;

const filmSettings = {
  mediaType: 'video',
  videoQuality: 'medium',
  quality: 0.7,
  maxWidth: 1000,
  maxHeight: 1000,
  durationLimit: 120,
} as const;

/** Takes a file for a coaching and uploads it. What could not be uploaded can be sent again. */
export function CoachingFilePicker({ ref, onUploaded }: CoachingFilePickerProps) {
  const [pending, setPending] = useState<PickedFile | null>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { height } = useWindowDimensions();
  useEffect(() => () => clearTimeout(timer.current), []);
  return (
    <>
      <FilePickerView
        ref={ref}
        showMultipleOptions
        hideAudio={false}
        videoConfig={filmSettings}
        onFileStatusChange={({ error, response }) => {
          if (error || !response?.uri) return;
          setPending(response);
          clearTimeout(timer.current);
          timer.current = setTimeout(() => sheet.current?.open(), PAUSE);
        }}
      />
      <UploadSheet
        ref={sheet}
        box={{ style: { maxHeight: height / 2 } }}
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
