import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type FilePickerHandle, FilePickerView } from '../../media/pickers/FilePickerView';
import type { CompletedUpload } from '../../media/uploads/requests';
import { UploadSheet } from '../../media/uploads/UploadSheet';
import type { PickedFile } from '../../platform/pickers';
import { AppText } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

/** Picked and uploaded here, or saved with a coaching before. */
export type CoachingFile = Partial<PickedFile> & CompletedUpload;

interface CoachingAddAttachmentProps {
  attachmentFiles: CoachingFile[];
  setAttachmentFiles: (files: CoachingFile[]) => void;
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

/** The ways in which a coach adds a file: picked, filmed or spoken, and then uploaded. */
export function CoachingAddAttachment({ attachmentFiles, setAttachmentFiles }: CoachingAddAttachmentProps) {
  const [pending, setPending] = useState<PickedFile | null>(null);
  const picker = useRef<FilePickerHandle>(null);
  const sheet = useRef<ModalBoxHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { height } = useWindowDimensions();
  useEffect(() => () => clearTimeout(timer.current), []);

  const { anyAttachment, captureIt, sayIt } = CurrentLanguage.Language.coach.creation;
  const ways = [
    {
      icon: ImageAssets.attachmentSVG,
      label: anyAttachment,
      open: () => picker.current?.openPhotosAndVideos(),
    },
    { icon: ImageAssets.cameraSVG, label: captureIt, open: () => picker.current?.openVideo() },
    { icon: ImageAssets.micSVG, label: sayIt, open: () => picker.current?.openAudioRecordingModal() },
  ];
  return (
    <View style={styles.ways}>
      {ways.map(({ icon, label, open }) => (
        <Touchable key={icon} onPress={open} style={styles.way} testID={`coaching-${icon}`}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={icon}
            size={18}
            tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          />
          <AppText style={styles.label}>{label}</AppText>
        </Touchable>
      ))}
      <FilePickerView
        ref={picker}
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
          setAttachmentFiles([...attachmentFiles, { ...pending, ...reply }]);
          setPending(null);
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  ways: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly' },
  way: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 6 },
  label: { color: Theme.PRIMARYCOLOR },
});
