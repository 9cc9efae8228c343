import { StyleSheet, View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';
import type { ListedAttachment } from './AttachmentListView';

interface AttachmentTileProps {
  attachment: ListedAttachment;
  onPress?: () => void;
  onDownload?: () => void;
  onDelete?: () => void;
}

/** A file as a small card, with its first page behind the name. */
export function AttachmentTile({ attachment, onPress, onDownload, onDelete }: AttachmentTileProps) {
  const { fileExtension, fileUrl, convertedPagesInfo } = attachment;
  const hasPages = FileProcessing.isDocumentFile(fileExtension) || FileProcessing.isImageFile(fileExtension);
  const picture = hasPages ? convertedPagesInfo?.[0]?.pageUrl : undefined;
  const { ALERT, BLACK } = CurrentTheme.Theme;
  return (
    <View>
      <Touchable style={styles.tile} onPress={onPress} disabled={!onPress}>
        {picture ? (
          <>
            <CachedImage source={{ uri: picture }} blurRadius={2} style={StyleSheet.absoluteFill} />
            <View style={styles.shade} />
          </>
        ) : null}
        <AppText
          type={TextType.SSEMIBOLD}
          numberOfLines={3}
          style={[styles.name, picture ? styles.nameOnPicture : null]}
        >
          {SimpleFileHelper.getFileNameFromPath(fileUrl)}
        </AppText>
      </Touchable>
      {onDownload && (
        <AppImage
          fontIcon
          source={ImageAssets.downloadSVG}
          size={30}
          tintColor={BLACK}
          onPress={onDownload}
          containerStyle={[styles.control, styles.download]}
        />
      )}
      {onDelete && (
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={14}
          tintColor={ALERT}
          touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
          onPress={onDelete}
          containerStyle={[styles.control, styles.delete]}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tile: {
    width: 120,
    height: 120,
    padding: 10,
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: Theme.ATTACHMENT_ITEM_BG,
  },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: Theme.SCAN_BACKGROUND },
  name: { textAlign: 'center', color: Theme.TEXTCOLOR },
  nameOnPicture: { color: Theme.WHITE },
  control: { position: 'absolute', backgroundColor: Theme.WHITE, borderRadius: 20, padding: 4 },
  download: { bottom: 6, end: 6 },
  delete: { top: 6, end: 6 },
});
