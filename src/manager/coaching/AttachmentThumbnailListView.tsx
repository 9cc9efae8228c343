import { LinearGradient } from 'expo-linear-gradient';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { FileIcon } from '../../media/viewers/FileIcon';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText, TextType } from '../../ui/AppText';
import { cardRow } from '../../ui/lists/cardRow';
import { RowScroll } from '../../ui/lists/RowScroll';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

interface AttachmentThumbnailListViewProps<File> {
  attachmentFiles: File[];
  containerStyle?: StyleProp<ViewStyle>;
  showClose?: boolean;
  onPressClose?: (file: File) => void;
  onPressAttachment?: (index: number) => void;
}

function getAttachmentTextAndIcon(fileName = '') {
  const extension = SimpleFileHelper.getFileExtensionFromFileUrl(fileName);
  const { coach } = CurrentLanguage.Language;
  if (FileProcessing.isVideoFile(extension))
    return { text: coach.playVideoWithSize, icon: 'playSVG' } as const;
  if (FileProcessing.isAudioFile(extension))
    return { text: coach.playAudioWithSize, icon: 'playSVG' } as const;
  const isImage = FileProcessing.isImageFile(extension);
  return {
    text: isImage ? coach.openImageWithSize : coach.openFileWithSize,
    icon: SimpleFileHelper.getSVGDocumentTypeExtension(extension),
  };
}

/** The files of a coaching in a row, each labelled with what a press does, such as "Play video". */
export function AttachmentThumbnailListView<File extends { fileName?: string }>(
  props: AttachmentThumbnailListViewProps<File>,
) {
  const { attachmentFiles, showClose = false, onPressClose, onPressAttachment } = props;
  return (
    <RowScroll {...cardRow} style={[styles.row, props.containerStyle]} contentContainerStyle={styles.content}>
      {attachmentFiles.map((file, index) => {
        const { text, icon } = getAttachmentTextAndIcon(file.fileName);
        return (
          <AnimatedView key={`${index}-${file.fileName}`} animation="bounceIn" duration={1000}>
            <Touchable
              onPress={() => onPressAttachment?.(index)}
              accessibilityLabel={`${text} ${file.fileName ?? ''}`}
              style={styles.tile}
              testID={`coaching-file-${index}`}
            >
              <LinearGradient
                colors={['rgba(161, 72, 163, 0.2)', 'rgba(242, 66, 133, 0.2)']}
                style={styles.box}
              >
                <FileIcon name={icon} size={30} color={Theme.BLACK} />
                <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
                  {text}
                </AppText>
              </LinearGradient>
            </Touchable>
            {showClose && (
              <View style={styles.close}>
                <AppImage
                  fontIcon
                  source={ImageAssets.cancelSVG}
                  size={12}
                  tintColor={Theme.WHITE}
                  touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
                  accessibilityLabel={`${CurrentLanguage.Language.common.removeText} ${file.fileName ?? ''}`}
                  onPress={() => onPressClose?.(file)}
                />
              </View>
            )}
          </AnimatedView>
        );
      })}
    </RowScroll>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexGrow: 0, backgroundColor: Theme.WHITE },
  content: { gap: 16, paddingEnd: 8 },
  tile: { width: 155, height: 110, justifyContent: 'flex-end' },
  box: { width: 155, height: 100, alignItems: 'center', justifyContent: 'center', gap: 8, borderRadius: 8 },
  text: { paddingHorizontal: 8, color: Theme.BLACK },
  close: {
    position: 'absolute',
    top: 0,
    end: -8,
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: Theme.SHADOW2,
  },
});
