import type { RefObject } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { BarCodeScanner } from '../../media/camera/BarCodeScanner';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';

interface QrScannerSheetProps {
  ref: RefObject<ModalBoxHandle | null>;
  onCode: (text: string) => void;
  onGallery: () => void;
}

/** The camera over the whole screen, looking for a QR code. A picture from the gallery does as well. */
export function QrScannerSheet({ ref, onCode, onGallery }: QrScannerSheetProps) {
  return (
    <AppModalBox
      ref={ref}
      position="bottom"
      backButtonClose
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={1}
      style={styles.sheet}
    >
      {PlatformHelper.isiOS() && <StatusBarConfiguration barStyle={BarStyle.LIGHT} />}
      <BarCodeScanner
        onBarCodeRead={onCode}
        onBarCodeClose={() => ref.current?.close()}
        enableGalleryTag
        galleryOnPress={onGallery}
      />
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  sheet: { width: '100%', height: '100%', backgroundColor: CurrentTheme.Theme.BLACK, borderRadius: 0 },
});
