import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { CodeField } from '../../auth/CodeField';
import { FormScroller } from '../../auth/FormScroller';
import { ResendRow } from '../../auth/ResendRow';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { replaceOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { OJTAPIHelper } from '../OJTAPIHelper';
import { OJTVerificationCodeAction, OJTVerificationCodeType, OJTVerificationResult } from '../ojtVocabulary';
import { concludeTraining } from './concludeTraining';
import { OJTHelper } from './OJTHelper';

const RESEND_AFTER = 30_000;

type Props = ScreenProps<'OJT_OTP_VIEW'>;

function useVerification({ navigation, route }: Props) {
  const { ojt, verificationCodeType } = route.params!;
  const [code, setCode] = useState('');
  const [isVerifying, setVerifying] = useState(false);
  const [canResend, setCanResend] = useState(false);
  const [isResending, setResending] = useState(false);

  const ask = (action: OJTVerificationCodeAction) =>
    OJTAPIHelper.verificationCodes(ojt.id, verificationCodeType, action, ojt.evaluateeId, {
      code: Number(code),
    });

  const isEnd = verificationCodeType === OJTVerificationCodeType.CONCLUDE;
  const goOn = () => {
    if (isEnd) {
      fireRefreshEvents('endedTraining');
      replaceOwnScreen(navigation, RouteNames.OJT_MENTOR_COMPLETED_VIEW, { ojt });
      return;
    }
    replaceOwnScreen(navigation, RouteNames.OTP_VERIFICATION_SUCCESS_VIEW, {
      onAnimationComplete: (success) =>
        replaceOwnScreen(success, RouteNames.OJT_WEB_VIEW, { postMessageType: 'OJT_CHECK_LIST', ojt }),
    });
  };

  const verify = async () => {
    if (isVerifying) return;
    setVerifying(true);
    const { somethingWentWrong } = CurrentLanguage.Language.common.alert;
    try {
      const result = isEnd
        ? await concludeTraining(ojt, { code: Number(code) })
        : (await ask(OJTVerificationCodeAction.VERIFY)).result;
      if (result === OJTVerificationResult.VERIFIED) goOn();
      else showFailureBriefly(OJTHelper.getOtpValidationErrorMessage(result) ?? somethingWentWrong);
    } catch {
      showFailureBriefly(somethingWentWrong);
    } finally {
      setVerifying(false);
    }
  };

  const resend = async () => {
    if (isResending) return;
    setResending(true);
    try {
      await ask(OJTVerificationCodeAction.GENERATE);
      setCanResend(false);
      showSnackbar({
        text: CurrentLanguage.Language.ojt.otpSendSuccessFully,
        backgroundColor: CurrentTheme.Theme.SUCCESS,
      });
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
    } finally {
      setResending(false);
    }
  };

  return { code, setCode, isVerifying, verify, canResend, offerResend: () => setCanResend(true), resend };
}

/** Here the evaluator enters the code from the learner's app: one starts the session, another ends it. */
export function OJTOtpView(props: Props) {
  const { navigation, route } = props;
  const step = useVerification(props);
  const otpDigits = readNumber(ApplicationSettingsHelper.ojtConfiguration.otpDigits, 4);
  const { login, ojt } = CurrentLanguage.Language;
  const isStart = route.params!.verificationCodeType === OJTVerificationCodeType.START;

  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
  useEffect(() => {
    navigation.setParams({ headerTitle: isStart ? ojt.startVerification : ojt.endVerification });
  }, []);

  return (
    <View style={styles.screen}>
      <FormScroller contentStyle={styles.form}>
        <SVGView source={SvgAssets.ojtOtp} width={176} height={110} containerStyle={styles.picture} />
        <AppText type={TextType.XLBOLD} accessibilityRole="header" style={styles.text}>
          {fillTerms(isStart ? ojt.otpTitle : ojt.otpEndSessionTitle)}
        </AppText>
        <AppText style={styles.text}>{fillTerms(ojt.otpContent)}</AppText>
        <CodeField
          code={step.code}
          onChange={step.setCode}
          onSubmit={step.verify}
          length={otpDigits}
          isMasked
          isDisabled={step.isVerifying}
        />
        <ResendRow
          canResend={step.canResend}
          pause={RESEND_AFTER}
          onPauseOver={step.offerResend}
          question={ojt.didNotReceiveOtp}
          onResend={step.resend}
        />
        <AppButton
          buttonNeutral
          title={login.verifyOtp}
          onPress={step.verify}
          disabled={step.isVerifying || step.code.length < otpDigits}
          showSpinner={step.isVerifying}
          spinnerColor={CurrentTheme.Theme.WHITE}
          containerStyle={styles.button}
          testID="otp-verify"
        />
      </FormScroller>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  form: {
    justifyContent: 'center',
    gap: 20,
    padding: 24,
    width: '100%',
    maxWidth: 440,
    alignSelf: 'center',
  },
  picture: { alignItems: 'center' },
  text: { color: Theme.TEXTCOLOR, textAlign: 'center' },
  button: { height: 50, borderRadius: 10 },
});
