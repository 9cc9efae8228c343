import type { ReactNode, Ref } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppImage } from '../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../ui/StatusBarConfiguration';
import { useInsets } from '../ui/useInsets';

interface SignOnSheetProps {
  ref: Ref<ModalBoxHandle>;
  onBack: () => void;
  onClosed?: () => void;
  children: ReactNode;
}

/** Shows a sign-on page in the whole window, with a back button to the app's own form. */
export const SignOnSheet = ({ ref, onBack, onClosed, children }: SignOnSheetProps) => (
  <AppModalBox
    ref={ref}
    position="bottom"
    swipeToClose={false}
    backButtonClose
    onClosed={onClosed}
    style={styles.sheet}
  >
    <StatusBarConfiguration
      barStyle={BarStyle.DARK}
      androidBgColor={CurrentTheme.Theme.NEUTRALCOLOR}
      translucent={false}
    />
    <View style={[styles.header, { marginTop: useInsets().top }]}>
      <AppImage
        fontIcon
        directionSense
        source={ImageAssets.backSVG}
        size={20}
        tintColor={CurrentTheme.Theme.TEXTCOLOR}
        onPress={onBack}
        containerStyle={styles.back}
        testID="sign-on-back"
      />
    </View>
    {children}
  </AppModalBox>
);

const styles = AppStyleSheet.create({
  sheet: { width: '100%', height: '100%', borderTopStartRadius: 0, borderTopEndRadius: 0 },
  header: { height: 48, justifyContent: 'center' },
  back: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
