import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { FilePickerHandle } from '../../media/pickers/FilePickerView';
import { AppText } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { type CoachingFile, CoachingFilePicker } from './CoachingFilePicker';

interface CoachingAddAttachmentProps {
  attachmentFiles: CoachingFile[];
  setAttachmentFiles: (files: CoachingFile[]) => void;
}

/** The ways in which a coach adds a file: picked, recorded as a video or spoken, and then uploaded. */
export function CoachingAddAttachment({ attachmentFiles, setAttachmentFiles }: CoachingAddAttachmentProps) {
  const picker = useRef<FilePickerHandle>(null);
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
      <CoachingFilePicker
        ref={picker}
        onUploaded={(file) => setAttachmentFiles([...attachmentFiles, file])}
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
