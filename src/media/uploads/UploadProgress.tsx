import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { progressProps } from '../../ui/progressProps';

interface UploadProgressProps {
  fileName: string;
  extension: string;
  /** From 0 to 1. Without it, there is no progress bar. */
  progress?: number;
  /** Text below the progress bar. */
  note?: string;
}

/** A file's icon and name, with the progress of its upload. */
export function UploadProgress({ fileName, extension, progress, note }: UploadProgressProps) {
  const percent = Math.round((progress ?? 0) * 100);
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <View style={styles.row}>
      <AppImage
        fontIcon
        source={SimpleFileHelper.getSVGDocumentTypeExtension(extension)}
        size={30}
        tintColor={CurrentTheme.Theme.TEXTCOLORTHREE}
      />
      <View style={styles.file}>
        <AppText numberOfLines={progress === undefined ? 2 : 1} ellipsizeMode="middle" style={styles.name}>
          {fileName}
        </AppText>
        {progress !== undefined && (
          <View {...progressProps(progress, fileName)} style={styles.track}>
            <LinearGradient
              colors={CurrentTheme.Theme.APP_GRADIENT}
              start={{ x: start, y: 0 }}
              end={{ x: end, y: 0 }}
              style={[styles.bar, { width: `${percent}%` }]}
            />
          </View>
        )}
        {note ? (
          <AppText type={TextType.SNORMAL} style={styles.note}>
            {note}
          </AppText>
        ) : null}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  file: { flex: 1, maxWidth: 400, gap: 6 },
  name: { color: Theme.TEXTCOLOR },
  track: { height: 5, borderRadius: 3, overflow: 'hidden', backgroundColor: Theme.BORDER2 },
  bar: { height: '100%', borderRadius: 3 },
  // Always left to right: "1 MB / 5 MB" would be turned around in Arabic.
  note: { alignSelf: 'flex-end', writingDirection: 'ltr', color: Theme.TEXTCOLORTWO },
});
