import { useWindowDimensions, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { Camera } from './Camera';
import type { CodeResult } from './scannedCodes';

interface BarCodeScannerProps {
  /** Called repeatedly while a code stays in view: the owner has to close the scanner. */
  onBarCodeRead: (text: string) => void;
  onBarCodeClose: () => void;
  /** Shows a button for reading the code from a picture instead; `galleryOnPress` handles it. */
  enableGalleryTag?: boolean;
  galleryOnPress?: () => void;
}

const PILL = 30;

/** The text of a scanned code. On Android only QR codes count; iOS doesn't report the kind of a code. */
function textOf({ data, barcodes }: CodeResult): string | undefined {
  if (PlatformHelper.isiOS()) return data;
  const [first] = barcodes ?? [];
  return first?.type === 'QR_CODE' ? first.data : undefined;
}

/** The camera with a close button, made to fill a modal box. Reports the codes that it sees. */
export function BarCodeScanner(props: BarCodeScannerProps) {
  const { onBarCodeRead, onBarCodeClose, enableGalleryTag = false, galleryOnPress } = props;
  const { width, height } = useWindowDimensions();
  const { top } = useInsets();
  const { common, module } = CurrentLanguage.Language;
  const belowFrame = width * 0.7;
  // On tablets, and on phones in landscape, the middle of this layer would be below the screen.
  const gallery = belowFrame + PILL < height / 2 ? { top: belowFrame, height } : styles.foot;
  return (
    <View style={styles.scanner}>
      <Camera
        isBarcodeScanEnabled
        onClose={onBarCodeClose}
        onBarcodeRead={(result) => {
          const text = textOf(result);
          if (text) onBarCodeRead(text);
        }}
      />
      {enableGalleryTag && (
        <Touchable
          noFeedback
          onPress={() => galleryOnPress?.()}
          accessibilityLabel={module.uploadQrImage}
          style={[styles.gallery, gallery]}
        >
          <View style={styles.pill}>
            <SVGView
              source={SvgAssets.imageOutline}
              width={25}
              height={25}
              fill={CurrentTheme.Theme.TEXTCOLOR}
            />
            <AppText type={TextType.SNORMAL} style={styles.pillLabel}>
              {module.uploadQrImage}
            </AppText>
          </View>
        </Touchable>
      )}
      <Touchable
        onPress={onBarCodeClose}
        accessibilityLabel={common.closeText}
        style={[styles.close, { top: top + 10 }]}
      >
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.cancelSVG}
          size={20}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  scanner: { flex: 1, width: '100%', overflow: 'hidden' },
  close: {
    position: 'absolute',
    end: 10,
    width: 50,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    // Keeps the close button visible on any camera picture, and without one.
    backgroundColor: Theme.SCAN_BACKGROUND,
  },
  gallery: { position: 'absolute', width: '100%', alignItems: 'center', justifyContent: 'center' },
  foot: { bottom: 0, height: 55 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    width: 200,
    height: PILL,
    borderRadius: 15,
    backgroundColor: Theme.GREY9,
  },
  pillLabel: { color: Theme.TEXTCOLOR },
});
