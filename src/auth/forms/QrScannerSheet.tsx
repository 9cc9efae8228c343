import { type RefObject, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { requestCameraPermission } from '../../core/permissions/PermissionsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { CameraPreview } from '../../platform/camera';
import { AppButton } from '../../ui/AppButton';
import { AppImage } from '../../ui/AppImage';
import { AppModalBox, type ModalBoxHandle } from '../../ui/AppModalBox';
import { AppText, TextType } from '../../ui/AppText';

interface QrScannerSheetProps {
  ref: RefObject<ModalBoxHandle | null>;
  onCode: (text: string) => void;
  onGallery: () => void;
}

type Access = 'asking' | 'granted' | 'refused';

/** The camera over the whole screen, looking for a QR code. A picture from the gallery does as well. */
export function QrScannerSheet({ ref, onCode, onGallery }: QrScannerSheetProps) {
  const [access, setAccess] = useState<Access>('asking');
  const insets = useSafeAreaInsets();
  const { WHITE } = CurrentTheme.Theme;
  const { common, fileUpload, loginView } = CurrentLanguage.Language;

  const askForCamera = () => {
    setAccess('asking');
    requestCameraPermission().then(
      (result) => setAccess(result === 'granted' ? 'granted' : 'refused'),
      () => setAccess('refused'),
    );
  };

  return (
    <AppModalBox
      ref={ref}
      position="bottom"
      backButtonClose
      onOpen={askForCamera}
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={1}
      style={{ ...styles.sheet, width: windowSize.width, height: windowSize.height }}
    >
      {access === 'granted' && (
        <CameraPreview
          style={styles.camera}
          codeTypes={['qr']}
          onCode={({ data }) => onCode(data)}
          onError={() => setAccess('refused')}
        />
      )}
      <View style={[styles.content, { paddingTop: insets.top + 8, paddingBottom: insets.bottom + 24 }]}>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={20}
          tintColor={WHITE}
          onPress={() => ref.current?.close()}
          containerStyle={styles.close}
          accessibilityLabel={common.closeText}
          testID="scanner-close"
        />
        <View style={styles.middle}>
          {access === 'refused' ? (
            <AppText type={TextType.MNORMAL} style={styles.text} accessibilityLiveRegion="polite">
              {common.noPermissionText}
            </AppText>
          ) : (
            <View style={styles.frame} />
          )}
        </View>
        <AppText style={styles.text}>{loginView.qrScanInstruction}</AppText>
        <AppButton
          buttonNeutral
          title={fileUpload.gallery}
          textType={TextType.BOLD}
          onPress={onGallery}
          containerStyle={styles.gallery}
          testID="scanner-gallery"
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { backgroundColor: Theme.BLACK, borderRadius: 0 },
  camera: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  content: { flex: 1, alignItems: 'center', gap: 16, paddingHorizontal: 24 },
  close: { alignSelf: 'flex-end', width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, justifyContent: 'center' },
  frame: { width: 240, height: 240, borderWidth: 3, borderColor: Theme.WHITE, borderRadius: 24 },
  text: { color: Theme.WHITE, textAlign: 'center', maxWidth: 320 },
  gallery: { height: 48, minWidth: 160, borderRadius: 24 },
});
