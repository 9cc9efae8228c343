import { type DimensionValue, type StyleProp, type TextStyle, View } from 'react-native';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { ListedAttachment } from './AttachmentListView';
import { FileIcon } from './FileIcon';

interface AttachmentRowProps {
  attachment: ListedAttachment;
  onPress?: () => void;
  onDownload?: () => void;
  onDelete?: () => void;
  downloadIconSize?: number;
  deleteIconSize?: number;
  maxWidth?: DimensionValue;
  textStyle?: StyleProp<TextStyle>;
}

const REACH = { top: 10, bottom: 10, left: 8, right: 8 };

/** A row with a file's name, and buttons to download and delete the file. */
export function AttachmentRow({ attachment, onPress, onDownload, onDelete, ...look }: AttachmentRowProps) {
  const { downloadIconSize = 20, deleteIconSize = 16, maxWidth = '80%' } = look;
  const { BLACK, TEXTCOLORSIX } = CurrentTheme.Theme;
  return (
    <View style={styles.row}>
      <Touchable style={[styles.name, { maxWidth }]} onPress={onPress} disabled={!onPress}>
        <FileIcon
          name={FileProcessing.getIconBasedOnFileType(attachment.fileExtension ?? '')}
          size={deleteIconSize}
          color={TEXTCOLORSIX}
        />
        <AppText numberOfLines={1} style={[styles.text, look.textStyle]}>
          {SimpleFileHelper.getFileNameFromPath(attachment.fileUrl)}
        </AppText>
      </Touchable>
      {onDownload && (
        <AppImage
          fontIcon
          source={ImageAssets.downloadSVG}
          size={downloadIconSize}
          tintColor={BLACK}
          touchBounds={REACH}
          onPress={onDownload}
        />
      )}
      {onDelete && (
        <AppImage
          fontIcon
          source={ImageAssets.trash}
          size={deleteIconSize}
          tintColor={TEXTCOLORSIX}
          touchBounds={REACH}
          onPress={onDelete}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 32, paddingHorizontal: 8 },
  name: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, flexGrow: 1, gap: 8 },
  text: { flexShrink: 1 },
});
