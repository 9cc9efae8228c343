import { View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AdaptiveVideo } from '../players/AdaptiveVideo';
import { AttachmentAudio } from '../players/AttachmentAudio';
import { AttachmentImage } from './AttachmentImage';
import type { ListedAttachment } from './AttachmentListView';
import { FileIcon } from './FileIcon';

interface PriorityAttachmentProps {
  attachment: ListedAttachment;
  /** Opens the viewer with all files. Without it, `onOpenSingle` opens this file in the chat's viewer. */
  onOpen?: () => void;
  onOpenSingle: (type: 'video' | 'image' | 'audio') => void;
  onLongPress?: () => void;
  /** Called when the icon of a video is pressed. */
  onVideoIconPress?: () => void;
  showsVideosAsIcon: boolean;
  onDownload?: () => void;
}

const ICON = 100;
const REACH = { top: 20, bottom: 20, left: 20, right: 20 };

function Content(props: PriorityAttachmentProps) {
  const { attachment, onOpen, onOpenSingle, onLongPress } = props;
  const { attachmentId, fileUrl } = attachment;
  const fileExtension = attachment.fileExtension ?? '';
  const name = SimpleFileHelper.getFileNameFromPath(fileUrl);

  if (FileProcessing.isVideoFile(fileExtension)) {
    if (!props.showsVideosAsIcon) {
      return (
        <AdaptiveVideo
          key={attachmentId}
          videoUrl={attachment.mediaServiceUrl || fileUrl}
          enableOnPressThumbnail={!onOpen}
          onPress={() => onOpenSingle('video')}
          onLongPress={onLongPress}
        />
      );
    }
    return (
      <Touchable
        style={styles.icon}
        onPress={props.onVideoIconPress}
        onLongPress={onLongPress}
        disabled={!onOpen}
        accessibilityLabel={name}
      >
        <FileIcon name={SimpleFileHelper.getSVGDocumentTypeExtension(fileExtension)} size={ICON} />
      </Touchable>
    );
  }
  if (FileProcessing.isImageFile(fileExtension)) {
    return (
      <AttachmentImage
        attachment={attachment}
        renderThumbnail
        onPressThumbnail={onOpen ?? (() => onOpenSingle('image'))}
        onLongPress={onLongPress}
      />
    );
  }
  if (FileProcessing.isAudioFile(fileExtension)) {
    return (
      <AttachmentAudio
        key={attachmentId}
        attachment={attachment}
        enableOnPressThumbnail={!onOpen}
        onPressThumbnail={() => onOpenSingle('audio')}
        onLongPress={onLongPress}
      />
    );
  }
  const isDocument = FileProcessing.isDocumentFile(fileExtension);
  const icon = isDocument
    ? SimpleFileHelper.getFileIconFromExtension(fileExtension.toLowerCase())
    : SimpleFileHelper.getSVGDocumentTypeExtension(fileExtension);
  return (
    <Touchable
      style={styles.icon}
      onPress={onOpen}
      onLongPress={isDocument ? onLongPress : undefined}
      disabled={!onOpen}
      accessibilityLabel={name}
    >
      <FileIcon name={icon} size={ICON} />
    </Touchable>
  );
}

/** Shows the content of a picture, video or audio file, and a large icon for any other file. */
export function PriorityAttachment(props: PriorityAttachmentProps) {
  return (
    <View style={styles.page}>
      <Content {...props} />
      {props.onDownload && (
        <AppImage
          fontIcon
          source={ImageAssets.downloadSVG}
          size={20}
          tintColor={CurrentTheme.Theme.WHITE}
          touchBounds={REACH}
          onPress={props.onDownload}
          containerStyle={styles.download}
          accessibilityLabel={CurrentLanguage.Language.header.download}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  icon: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // The icon is white: a dark circle keeps it visible on a white picture.
  download: {
    position: 'absolute',
    top: 12,
    end: 12,
    padding: 8,
    borderRadius: 18,
    backgroundColor: CurrentTheme.Theme.SCAN_BACKGROUND,
  },
});
