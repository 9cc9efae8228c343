import { useRef } from 'react';
import { View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { FileIcon } from '../../media/viewers/FileIcon';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { CoachingFile } from './CoachingFilePicker';
import { RemoveFileConfirmation, type RemoveFileHandle } from './RemoveFileConfirmation';

interface CoachingAttachmentListProps {
  attachmentFiles: CoachingFile[];
  setAttachmentFiles: (files: CoachingFile[]) => void;
  navigation: Navigation;
}

function iconOf(fileName = '') {
  const extension = SimpleFileHelper.getFileExtensionFromFileUrl(fileName);
  const canBePlayed = FileProcessing.isVideoFile(extension) || FileProcessing.isAudioFile(extension);
  return canBePlayed ? 'playSVG' : SimpleFileHelper.getSVGDocumentTypeExtension(extension);
}

/** The files that a coach has added, to look at or to remove. */
export function CoachingAttachmentList(props: CoachingAttachmentListProps) {
  const { attachmentFiles, setAttachmentFiles, navigation } = props;
  const question = useRef<RemoveFileHandle>(null);
  const { common } = CurrentLanguage.Language;
  const { BLACK } = CurrentTheme.Theme;
  return (
    <View style={styles.list}>
      {attachmentFiles.map((file, index) => (
        <AnimatedView key={file.attachmentId || file.uri || index} animation="bounceIn">
          <Touchable
            onPress={() =>
              navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
                attachmentDetails: { attachments: attachmentFiles, isLocalFile: true, index },
              })
            }
            style={styles.file}
          >
            <FileIcon name={iconOf(file.fileName)} size={20} color={BLACK} />
            <AppText numberOfLines={1} style={styles.name}>
              {file.fileName}
            </AppText>
            <AppImage
              fontIcon
              source={ImageAssets.trash}
              size={14}
              tintColor={BLACK}
              accessibilityLabel={`${common.deleteText} ${file.fileName}`}
              onPress={() => question.current?.ask(file)}
            />
          </Touchable>
        </AnimatedView>
      ))}
      <RemoveFileConfirmation
        ref={question}
        attachmentFiles={attachmentFiles}
        setAttachmentFiles={setAttachmentFiles}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  list: { gap: 8 },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: '#F8F8F8',
  },
  name: { flex: 1 },
});
