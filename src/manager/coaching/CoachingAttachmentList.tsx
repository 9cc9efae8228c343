import { useRef } from 'react';
import { View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { FileIcon } from '../../media/viewers/FileIcon';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomConfirmationModal } from '../../ui/dialogs/BottomConfirmationModal';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { CoachingFile } from './CoachingAddAttachment';

interface CoachingAttachmentListProps {
  attachmentFiles: CoachingFile[];
  setAttachmentFiles: (files: CoachingFile[]) => void;
  navigation: any;
}

function iconOf(fileName = '') {
  const extension = SimpleFileHelper.getFileExtensionFromFileUrl(fileName);
  const canBePlayed = FileProcessing.isVideoFile(extension) || FileProcessing.isAudioFile(extension);
  return canBePlayed ? 'playSVG' : SimpleFileHelper.getSVGDocumentTypeExtension(extension);
}

/** The files that a coach has added, to look at and to take away again. */
export function CoachingAttachmentList(props: CoachingAttachmentListProps) {
  const { attachmentFiles, setAttachmentFiles, navigation } = props;
  const confirmation = useRef<ModalBoxHandle>(null);
  const fileToRemove = useRef<CoachingFile>(undefined);
  const { common, fileUpload, module } = CurrentLanguage.Language;
  const { BLACK } = CurrentTheme.Theme;
  return (
    <View style={styles.list}>
      {attachmentFiles.map((file, index) => (
        <AnimatedView key={file.attachmentId ?? file.uri ?? index} animation="bounceIn">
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
              onPress={() => {
                fileToRemove.current = file;
                confirmation.current?.open();
              }}
            />
          </Touchable>
        </AnimatedView>
      ))}
      <BottomConfirmationModal
        forwardedRef={confirmation}
        title={common.alert.deleteConfirmationText}
        message={fileUpload.deleteFileAlertMessage}
        cancelButtonText={module.cancelText}
        submitButtonText={common.deleteText}
        onCancel={() => confirmation.current?.close()}
        onSubmit={() => {
          setAttachmentFiles(attachmentFiles.filter((file) => file !== fileToRemove.current));
          confirmation.current?.close();
        }}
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
