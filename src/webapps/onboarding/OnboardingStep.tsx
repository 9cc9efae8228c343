import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useKeyboardHeight } from '../../platform/keyboard';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { BottomBar } from '../../ui/BottomBar';
import { Column } from '../../ui/Column';
import { BottomSheetHeader } from '../../ui/dialogs/BottomSheetHeader';
import { SnapSheet, type SnapSheetHandle } from '../../ui/dialogs/SnapSheet';
import { FormScroll, type ScrollHandle } from '../../ui/FormScroll';
import { AppImage, type AppImageProps } from '../../ui/pictures/AppImage';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { LXPOnBoardingHeader, type LXPOnBoardingHeaderProps } from './LXPOnBoardingHeader';
import { LXPOnboardingFooter, type LXPOnboardingFooterProps } from './LXPOnboardingFooter';
import { ProgressFooter } from './ProgressFooter';

interface OnboardingStepProps extends LXPOnBoardingHeaderProps, LXPOnboardingFooterProps {
  illustration: AppImageProps['source'];
  children: ReactNode;
}

const LOW = 0;
const HIGH = 1;

/** The layout of a step: a picture, a sheet over it that can be moved up and down, and the buttons below. */
export function OnboardingStep({ illustration, children, ...props }: OnboardingStepProps) {
  const sheet = useRef<SnapSheetHandle>(null);
  const scroller = useRef<ScrollHandle>(null);
  const [snapIndex, setSnapIndex] = useState(HIGH);
  const hasKeyboard = useKeyboardHeight() > 0;
  useEffect(() => {
    if (hasKeyboard) sheet.current?.snapToIndex(HIGH);
  }, [hasKeyboard]);

  const toggleSnapPoint = () => {
    Keyboard.dismiss();
    sheet.current?.snapToIndex(snapIndex);
  };
  const onChange = (index: number) => {
    // While the keyboard is open, the field that people type in has to stay in view.
    if (!hasKeyboard) scroller.current?.scrollTo({ y: 0, animated: true });
    setSnapIndex(index === LOW ? HIGH : LOW);
  };
  return (
    <SafeAreaView style={styles.screen}>
      <StatusBarConfiguration androidBgColor={CurrentTheme.Theme.PURPLE} />
      <Column style={styles.stage}>
        <AppKeyboardAvoidingView style={styles.stage}>
          <View style={styles.stage}>
            <AppImage
              source={illustration}
              renderOnlyIcon
              pictureStyles={styles.illustration}
              testID="onboarding-image"
            />
            <SnapSheet
              ref={sheet}
              isInline
              snapPoints={PlatformHelper.isiOS() ? ['60%', '92%'] : ['60%', '100%']}
              handle={<BottomSheetHeader toggleSnapPoint={toggleSnapPoint} />}
              onChange={onChange}
              style={styles.sheet}
            >
              <FormScroll ref={scroller} bounces={false} style={styles.content}>
                <LXPOnBoardingHeader {...props} />
                <View style={styles.panel}>{children}</View>
              </FormScroll>
            </SnapSheet>
          </View>
        </AppKeyboardAvoidingView>
        <BottomBar isBare style={styles.footer}>
          <LXPOnboardingFooter {...props} />
          <ProgressFooter step={props.stepId} />
        </BottomBar>
      </Column>
    </SafeAreaView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.PURPLE },
  stage: { flex: 1 },
  illustration: { width: '100%', height: '42%', resizeMode: 'contain' },
  sheet: { borderTopStartRadius: 40, borderTopEndRadius: 40, backgroundColor: Theme.WHITE },
  content: { backgroundColor: Theme.WHITE },
  panel: { padding: 16, gap: 14 },
  // Covers the thin gap that rounded heights can leave above the footer.
  footer: {
    marginTop: -1,
    borderTopWidth: 1,
    borderTopColor: Theme.LIGHTGREY4,
    backgroundColor: Theme.WHITE,
  },
});
