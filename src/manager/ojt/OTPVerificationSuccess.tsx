import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';

const DURATION = 3000;

/** Says for a moment that the code was right. */
export function OTPVerificationSuccess({ navigation, route }: ScreenProps<'OTP_VERIFICATION_SUCCESS_VIEW'>) {
  const { width, height } = useWindowDimensions();
  const { ojt } = CurrentLanguage.Language;

  const goOn = useEffectEvent(() => route.params!.onAnimationComplete(navigation));
  useEffect(() => {
    const timer = setTimeout(() => goOn(), DURATION);
    return () => clearTimeout(timer);
  }, []);

  return (
    <View style={styles.screen} accessibilityLiveRegion="polite">
      <StatusBarConfiguration isOnLight />
      <AnimationPlayer
        source={AnimationFiles.OtpVerificationSuccessAnimation}
        autoPlay
        loop
        duration={DURATION}
        style={{ width: width / 3, height: height / 3 }}
      />
      <AppText type={TextType.XLBOLD} accessibilityRole="header" style={styles.text}>
        {ojt.successfullyVerified}
      </AppText>
      <AppText style={styles.text}>{fillTerms(ojt.redirectToOjtSession)}</AppText>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 24,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  text: { color: Theme.TEXTCOLOR, textAlign: 'center' },
});
