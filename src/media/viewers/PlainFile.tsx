import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { shareSheet } from '../../platform/shareSheet';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { FileIcon } from './FileIcon';

interface PlainFileProps {
  /** A web address or a file on the device. */
  url: string;
  extension: string;
  attachmentId?: number | string;
  /** Called instead of downloading or opening the file when the button is pressed. */
  onOpen?: () => void;
}

const isOnline = (url: string) => /^https?:/i.test(url);

async function openLocal(path: string, extension: string) {
  if (await shareSheet.openFile(path, AppHelper.getFileMimeType(extension))) return;
  showFailure(CurrentLanguage.Language.common.unSupportedFile);
}

/** For a file that the app can't show: its name, and a button to download it or open it elsewhere. */
export function PlainFile({ url, extension, attachmentId, onOpen }: PlainFileProps) {
  const { coach, header } = CurrentLanguage.Language;
  const handlePress = () => {
    if (!isOnline(url)) return void openLocal(url, extension);
    const file = { attachmentId, fileUrl: url, fileExtension: extension, consumableUrl: url };
    SimpleFileHelper.downloadAttachment(file);
  };
  return (
    <View style={styles.file}>
      <FileIcon
        name={SimpleFileHelper.getSVGDocumentTypeExtension(extension)}
        size={72}
        color={CurrentTheme.Theme.WHITE}
      />
      <AppText type={TextType.SBOLD} numberOfLines={3} style={styles.name}>
        {SimpleFileHelper.getFileNameFromPath(url)}
      </AppText>
      <AppButton
        buttonNeutral
        title={isOnline(url) && !onOpen ? header.download : coach.openFileWithSize}
        onPress={onOpen ?? handlePress}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  file: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  name: { color: CurrentTheme.Theme.WHITE, textAlign: 'center' },
});
