import type { Ref } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { buildSettings } from '../../platform/buildSettings';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

interface CoachMarkProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when the picture is tapped, which also stores `keyQrCoachMark` as true. */
  onClose?: () => void;
}

/** Shows a new user, once, where to scan QR codes. */
export function CoachMark({ forwardedRef, onClose }: CoachMarkProps) {
  const { top } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const press = () => {
    void StorageHelper.setItem(StorageHelper.keys.keyQrCoachMark, true);
    onClose?.();
  };
  return (
    <AppModalBox
      ref={forwardedRef}
      position="top"
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.7}
      style={styles.box}
    >
      <Touchable
        noFeedback
        onPress={press}
        accessibilityLabel={CurrentLanguage.Language.common.closeText}
        style={[styles.area, { paddingTop: Math.max(0, top - 20) }]}
        testID="coach-mark"
      >
        <View style={styles.picture}>
          <AppImage
            renderOnlyIcon
            source={{ uri: `${buildSettings.ASSET_STORE_URL}/AppContent/images/overlay.png` }}
            pictureStyles={{ width, height, resizeMode: 'stretch' }}
          />
        </View>
      </Touchable>
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: {
    width: '100%',
    height: '100%',
    backgroundColor: CurrentTheme.Theme.TRANSPARENT,
    elevation: 0,
    shadowOpacity: 0,
  },
  area: { flex: 1 },
  picture: { start: -10, pointerEvents: 'none' },
});
