import { useIsFocused } from '@react-navigation/native';
import { TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { onlyDigits } from '../../core/lib/plainDigits';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { useLogOut } from '../../shell/drawer/useLogOut';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { CountDownTimer } from '../../ui/CountDownTimer';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { LeftToRightRow } from '../../ui/LeftToRightRow';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { Touchable } from '../../ui/Touchable';
import { textTypeStyle } from '../../ui/textStyles';
import { useLiveText } from '../../ui/useAnnouncement';
import { useBackPress } from '../../ui/useBackPress';
import { useFilteredText } from '../../ui/useFilteredText';
import { FormScroller } from '../FormScroller';
import { CodeBoxes } from './CodeBoxes';
import { gateStyles } from './gateStyles';
import { useMobileVerification } from './useMobileVerification';

const NUMBER_LENGTH = 12;
const RESEND_AFTER = 60_000;

type Verification = ReturnType<typeof useMobileVerification>;

function Header({ onBack }: { onBack?: () => void }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { height: 44 + top, paddingTop: top }]}>
      <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.headerTitle}>
        {CurrentLanguage.Language.module.lmLearningTitle}
      </AppText>
      {onBack && (
        <AppImage
          fontIcon
          source={ImageAssets.backSVG}
          size={24}
          tintColor={CurrentTheme.Theme.WHITE}
          directionSense
          onPress={onBack}
          accessibilityLabel={CurrentLanguage.Language.login.goBack}
          containerStyle={[styles.back, { top }]}
        />
      )}
    </View>
  );
}

function ErrorLine({ error }: { error: { message?: string } | null }) {
  useLiveText(error?.message ?? '');
  if (!error?.message) return null;
  return (
    <AppText accessibilityLiveRegion="polite" style={[CommonStyles.alertColor, gateStyles.centered]}>
      {error.message}
    </AppText>
  );
}

function NumberEntry({ state, send, changeNumber }: Verification) {
  const { common, login } = CurrentLanguage.Language;
  const filtered = useFilteredText({ value: state.mobileNumber, onChangeText: changeNumber }, (text) =>
    onlyDigits(text).slice(0, NUMBER_LENGTH),
  );
  const isReady = state.mobileNumber.length === NUMBER_LENGTH && !state.isSendingOTP;
  return (
    <>
      <AppText type={TextType.XLBOLD} accessibilityRole="header" style={gateStyles.centered}>
        {login.enterMobileNumber}
      </AppText>
      <AppText style={gateStyles.centered}>{login.otpVerificationText}</AppText>
      <LeftToRightRow style={[gateStyles.underlined, styles.numberRow]}>
        <AppText type={TextType.LSEMIBOLD}>{common.plusSign}</AppText>
        <TextInput
          {...filtered}
          onSubmitEditing={() => isReady && send()}
          editable={!state.isSendingOTP}
          keyboardType="number-pad"
          textContentType="telephoneNumber"
          autoComplete="tel"
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus
          returnKeyType="send"
          allowFontScaling={AppHelper.allowFontScaling}
          accessibilityLabel={login.enterMobileNumber}
          testID="otp-mobile-number"
          style={[textTypeStyle('LSEMIBOLD'), gateStyles.input, styles.number]}
        />
      </LeftToRightRow>
      <ErrorLine error={state.OTPError} />
      <AppButton
        buttonNeutral
        title={login.sendOtpText}
        onPress={send}
        disabled={!isReady}
        showSpinner={state.isSendingOTP}
        spinnerColor={CurrentTheme.Theme.WHITE}
        containerStyle={gateStyles.button}
        testID="otp-send"
      />
    </>
  );
}

function CodeEntry({ state, resend, verify, changeBox, offerResend }: Verification) {
  const { login } = CurrentLanguage.Language;
  const canResend = state.canEnableResendOTP;
  return (
    <>
      <AppText type={TextType.XLBOLD} accessibilityRole="header" style={gateStyles.centered}>
        {login.enterOtp}
      </AppText>
      <AppText style={gateStyles.centered}>
        {fillTerms(login.otpSentTo, { mobileNumber: state.mobileNumber })}
      </AppText>
      <CodeBoxes code={state.OTP} onChange={changeBox} isDisabled={state.isVerifyingOTP} />
      {state.canShowRetryOTP && (
        <View style={styles.resendRow}>
          {!canResend && (
            <CountDownTimer
              countDownDuration={RESEND_AFTER}
              canEnableColorThreshold={false}
              onCountDownComplete={offerResend}
            />
          )}
          <Touchable
            onPress={resend}
            disabled={!canResend}
            accessibilityLabel={login.resendOtp}
            style={[styles.resend, !canResend && styles.faded]}
          >
            <AppText type={TextType.BOLD} style={{ color: CurrentTheme.Theme.PRIMARYCOLOR }}>
              {login.resendOtp}
            </AppText>
          </Touchable>
        </View>
      )}
      <ErrorLine error={state.OTPError} />
      {state.canShowVerifyOTP && (
        <AppButton
          buttonNeutral
          title={login.verifyOtp}
          onPress={verify}
          disabled={state.isVerifyingOTP || state.OTP.some((text) => text === '')}
          showSpinner={state.isVerifyingOTP}
          spinnerColor={CurrentTheme.Theme.WHITE}
          containerStyle={gateStyles.button}
          testID="otp-verify"
        />
      )}
    </>
  );
}

/** Asks a person who has just signed in to prove a mobile number, once for each device. */
export function OTPVerificationView({ navigation, route }: ScreenProps<'OTP_VERIFICATION_VIEW'>) {
  useSecureWindow(RouteNames.OTP_VERIFICATION_VIEW);
  const verification = useMobileVerification(
    route.params?.authenticatedUser ?? AppHelper.getAppUser(),
    navigation,
  );
  const { isOTPSent } = verification.state;
  const isFocused = useIsFocused();
  const { isLoggingOut, leave } = useLogOut(navigation);

  const confirmNewNumber = () => {
    const { common, login } = CurrentLanguage.Language;
    AppAlert.show({
      title: common.alert.confirmationText,
      message: login.changeNumberQuestion,
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: verification.returnToNumber,
      isCancelable: true,
    });
  };
  useBackPress(() => {
    if (isOTPSent) confirmNewNumber();
    return isOTPSent;
  }, isFocused);

  if (isLoggingOut) return <LoadingMask text={CurrentLanguage.Language.drawer.logoutMessage} />;
  // Somebody whose number cannot be confirmed must not keep everybody else from signing in on this device. Within
  // another app, only that app can log out.
  const logOut = AppHelper.isInAppIntegration() ? undefined : leave;
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <StatusBarConfiguration barStyle={BarStyle.LIGHT} />
      <Header onBack={isOTPSent ? confirmNewNumber : logOut} />
      <FormScroller contentStyle={gateStyles.form}>
        <SVGView source={SvgAssets.ojtOtp} width={176} height={110} containerStyle={gateStyles.picture} />
        {isOTPSent ? <CodeEntry {...verification} /> : <NumberEntry {...verification} />}
      </FormScroller>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: { backgroundColor: Theme.PRIMARYCOLOR, justifyContent: 'center' },
  headerTitle: { color: Theme.WHITE, textAlign: 'center', marginHorizontal: 52 },
  back: {
    position: 'absolute',
    start: 4,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  numberRow: { alignItems: 'center', gap: 6 },
  number: { flex: 1 },
  resendRow: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 12 },
  resend: { paddingVertical: 10, paddingHorizontal: 4 },
  faded: { opacity: 0.5 },
});
