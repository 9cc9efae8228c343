import { LinearGradient } from 'expo-linear-gradient';
import type { RefObject } from 'react';
import { ScrollView } from 'react-native';
import { FileProcessing } from '../../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { FileIcon } from '../../../media/viewers/FileIcon';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import type { CoachingAttachmentFile } from '../coachingFiles';

interface AttachmentPreviewModalProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  attachments: CoachingAttachmentFile[];
  navigation: Navigation;
}

function iconOf(extension: string) {
  const canBePlayed = FileProcessing.isVideoFile(extension) || FileProcessing.isAudioFile(extension);
  return canBePlayed ? 'playSVG' : SimpleFileHelper.getSVGDocumentTypeExtension(extension);
}

/** The files that a coach has attached. The list opens again when the learner comes back from a file. */
export function AttachmentPreviewModal({
  forwardedRef,
  attachments,
  navigation,
}: AttachmentPreviewModalProps) {
  const { common, module } = CurrentLanguage.Language;
  const start = LocalesHelper.isRTL() ? 1 : 0;
  const show = (index: number) => {
    forwardedRef.current?.close();
    navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
      attachmentDetails: { attachments, isLocalFile: true, index },
      onGoBack: () => forwardedRef.current?.open(),
    });
  };
  return (
    <AppModalBox
      ref={forwardedRef}
      swipeToClose
      backButtonClose
      backdropPressToClose
      backdropColor={Theme.BLACK}
      backdropOpacity={0.4}
      style={styles.box}
    >
      <LinearGradient
        colors={['#6A1CA61F', '#6A1CA600']}
        start={{ x: start, y: 0 }}
        end={{ x: 1 - start, y: 0 }}
        style={styles.header}
      >
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
          {module.viewAttachmentText}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.wrongUnFilledSVG}
          size={24}
          tintColor={Theme.BLACK}
          accessibilityLabel={common.closeText}
          touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
          onPress={() => forwardedRef.current?.close()}
        />
      </LinearGradient>
      <ScrollView>
        {attachments.map(({ uri, fileName, fileExtension }, index) => (
          <Touchable key={uri} onPress={() => show(index)} style={styles.file}>
            <FileIcon name={iconOf(fileExtension)} size={20} color={Theme.BLACK} />
            <AppText numberOfLines={1} style={styles.name}>
              {fileName}
            </AppText>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.viewsSVG}
              size={18}
              tintColor={Theme.GREY10}
            />
          </Touchable>
        ))}
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '88%', maxWidth: 500, height: '85%', borderRadius: 10, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', padding: 16 },
  title: { flex: 1, color: Theme.BLACK },
  file: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingHorizontal: 16 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
});
