import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { PopupBox } from './PopupBox';

interface InvalidNotificationModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when the user closes the pop-up. */
  onClose: () => void;
}

/** Says that a notification no longer leads anywhere. */
export function InvalidNotificationModal({ forwardedRef, onClose }: InvalidNotificationModalProps) {
  const { common, mySkills, video } = CurrentLanguage.Language;
  return (
    <PopupBox
      forwardedRef={forwardedRef}
      onDismiss={onClose}
      backButtonClose
      backdropColor="rgba(0, 0, 0, 0.45)"
      backdropOpacity={1}
      style={styles.box}
    >
      <AppImage
        fontIcon
        source={ImageAssets.cancelSVG}
        size={14}
        tintColor={CurrentTheme.Theme.COREGREY2}
        onPress={onClose}
        containerStyle={styles.cancel}
        touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
        accessibilityLabel={common.closeText}
        testID="invalid-notification-cancel"
      />
      <View style={styles.picture}>
        <SVGView source={SvgAssets.bellSvg} />
        <SVGView source={SvgAssets.warningTriangle} containerStyle={styles.warning} />
      </View>
      <AppText type={TextType.XXLSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {video.oopsText}
      </AppText>
      <AppText type={TextType.MEDIUM} style={styles.text}>
        {mySkills.notificationInvalid}
      </AppText>
      <View style={styles.close}>
        <BoxButton title={common.closeText} onPress={onClose} testID="invalid-notification-close" />
      </View>
    </PopupBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 400, alignItems: 'center', padding: 16, borderRadius: 12 },
  cancel: { alignSelf: 'flex-end', width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
  picture: { alignItems: 'center' },
  warning: { position: 'absolute', start: '35%', top: 32, zIndex: 1 },
  title: { marginTop: 8, color: Theme.COREGREY1 },
  text: { marginTop: 8, color: Theme.COREGREY1, textAlign: 'center' },
  close: { flexDirection: 'row', marginTop: 16 },
});
