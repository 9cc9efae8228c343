import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppHeader } from '../../shell/navigation/headers/AppHeader';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { AppButton } from '../../ui/AppButton';
import { LoadingMask } from '../../ui/LoadingMask';
import { SVGView } from '../../ui/pictures/SVGView';
import { FormScroller } from '../FormScroller';
import { LinkText } from '../LinkText';
import { ResendRow } from '../ResendRow';
import { gateStyles } from './gateStyles';
import { OTPInput } from './OTPInput';
import { useOtpStep } from './useOtpStep';

type Step = ReturnType<typeof useOtpStep>;

function NextStep({ step }: { step: Step }) {
  const { login } = CurrentLanguage.Language;
  if (step.isEntering) return null;
  if (!step.isResendOffered) return <LinkText title={login.goBack} onPress={step.backToLogin} />;
  return (
    <ResendRow
      canResend={step.canResend}
      pause={step.config.resendOtpIntervalSecs * 1000}
      onPauseOver={step.offerResend}
      question={login.didntReceiveItText}
      onResend={step.resend}
    />
  );
}

/** Asks for the one-time code that a sign-in or a recovery of credentials needs. */
export function OTPView({ navigation, route }: ScreenProps<'OTP_VIEW'>) {
  useSecureWindow(RouteNames.OTP_VIEW);
  const step = useOtpStep(route.params!, navigation);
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
          <NextStep step={step} />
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
