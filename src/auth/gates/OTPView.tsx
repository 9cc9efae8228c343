import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppHeader } from '../../shell/navigation/headers/AppHeader';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { CountDownTimer } from '../../ui/CountDownTimer';
import { LoadingMask } from '../../ui/LoadingMask';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { FormScroller } from '../FormScroller';
import { gateStyles } from './gateStyles';
import { OTPInput } from './OTPInput';
import { useOtpStep } from './useOtpStep';

type Step = ReturnType<typeof useOtpStep>;

function LinkText({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Touchable touchableNeutral onPress={onPress} accessibilityLabel={title} style={styles.link}>
      <AppText type={TextType.SEMIBOLD} style={{ color: CurrentTheme.Theme.PRIMARYCOLOR }}>
        {title}
      </AppText>
    </Touchable>
  );
}

function ResendRow({ step }: { step: Step }) {
  const { common, login } = CurrentLanguage.Language;
  if (!step.isResendOffered) return <LinkText title={login.goBack} onPress={step.backToLogin} />;
  if (step.canResend) {
    return (
      <View style={styles.row}>
        <AppText>{login.didntReceiveItText}</AppText>
        <LinkText title={login.resendOtp} onPress={step.resend} />
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <AppText>{`${login.resendOtp} ${common.inText}`}</AppText>
      <CountDownTimer
        countDownDuration={step.config.resendOtpIntervalSecs * 1000}
        canEnableColorThreshold={false}
        onCountDownComplete={step.offerResend}
        texStyle={{ color: CurrentTheme.Theme.ALERT }}
      />
    </View>
  );
}

/** Asks for the one-time code that a sign-in or a recovery of credentials needs. */
export function OTPView({ navigation, route }: ScreenProps) {
  useSecureWindow(RouteNames.OTP_VIEW);
  const step = useOtpStep(route.params, navigation);
  const { loadingMask, login } = CurrentLanguage.Language;
  const { config, destination, isBusy } = step;
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <AppHeader navigation={navigation} title={login.otpVerification} canShowBack={false} />
      {step.isSending ? (
        <LoadingMask text={loadingMask.sendingOtp} />
      ) : (
        <FormScroller contentStyle={gateStyles.form}>
          <SVGView source={SvgAssets.ojtOtp} width={176} height={110} containerStyle={gateStyles.picture} />
          <OTPInput
            otp={step.code}
            updateOtp={step.setCode}
            disableOtp={isBusy}
            otpLength={config.otpLength}
            isNumericOnly={config.isNumericOnly}
            onSubmit={step.verify}
            maskedEmailId={destination.email}
            maskedMobileNumber={destination.mobile}
          />
          <ResendRow step={step} />
          <AppButton
            buttonNeutral
            title={login.verifyOtp}
            onPress={step.verify}
            disabled={isBusy || step.code === ''}
            showSpinner={isBusy}
            spinnerColor={CurrentTheme.Theme.WHITE}
            containerStyle={gateStyles.button}
            testID="otp-verify"
          />
        </FormScroller>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', alignItems: 'center', gap: 6 },
  link: { alignSelf: 'center', paddingVertical: 10 },
});
