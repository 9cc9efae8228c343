import { View } from 'react-native';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { useBottomBar } from '../../ui/bottomBars';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { useInsets } from '../../ui/useInsets';
import { UploadProgress } from './UploadProgress';
import type { useUpload } from './useUpload';

/** Asks whether to upload a file, shows the progress and can cancel it. */
export function UploadPanel({ upload }: { upload: ReturnType<typeof useUpload> }) {
  const { file, names, isProfilePicture, progress, isDone } = upload;
  const texts = CurrentLanguage.Language;
  const { bottom } = useInsets();
  // The notice of a failure asks to try again: it must not cover the button for that.
  const bar = useBottomBar(true, true);
  const panel = [styles.panel, { paddingBottom: bottom || 20 }];
  if (isProfilePicture) {
    return (
      <View style={panel}>
        <LoadingMask size={IndicatorSize.SMALL} style={styles.waiting} />
      </View>
    );
  }
  const { sent = 0, total = 0 } = progress ?? {};
  return (
    <View {...bar} style={panel}>
      <AppText type={TextType.MSEMIBOLD} accessibilityRole="header">
        {texts.fileUpload.areYouSure}
      </AppText>
      <UploadProgress
        fileName={names.fileName}
        extension={names.extension}
        progress={progress ? sent / (total || 1) : undefined}
        note={
          progress ? [sent, total].map((size) => SimpleFileHelper.formatBytes(size)).join(' / ') : undefined
        }
      />
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={texts.module.cancelText}
          disabled={isDone}
          onPress={upload.stop}
          containerStyle={styles.cancel}
          textStyle={styles.cancelLabel}
        />
        {/* During the upload the button is only invisible. If it were removed, "Cancel" would move into its place, under the finger of somebody who presses twice. */}
        <View aria-hidden={progress !== null} style={progress && styles.gone}>
          <AppButton
            buttonNeutral
            title={texts.fileUpload.uploadText}
            disabled={!file.uri || progress !== null}
            onPress={upload.start}
            containerStyle={styles.upload}
          />
        </View>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const flat = { elevation: 0, shadowOpacity: 0 };

const styles = AppStyleSheet.create({
  panel: { alignSelf: 'center', width: '100%', maxWidth: 500, padding: 20, gap: 16 },
  waiting: { flex: 0, paddingVertical: 40, backgroundColor: 'transparent' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  cancel: { ...flat, borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: 'transparent' },
  cancelLabel: { color: Theme.PRIMARYCOLOR },
  upload: { ...flat, backgroundColor: Theme.PRIMARYCOLOR },
  gone: { opacity: 0 },
});
