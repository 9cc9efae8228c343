import type { ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { buildSettings } from '../../platform/buildSettings';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import type { EditionLoginProps } from '../types';
import { LoginLink } from './LoginLink';
import { hasCredentials } from './loginRules';

interface MobileOtpEntryProps extends Pick<EditionLoginProps, 'username' | 'password' | 'otpWebViewRef'> {
  /** Ignores the running edition's colours. */
  isPlain?: boolean;
  style?: ViewStyle;
}

function lookOfEdition() {
  const { PRIMARYCOLOR, WHITE, BLACK } = CurrentTheme.Theme;
  if (AppHelper.isKigolGroup()) return { backgroundColor: WHITE, color: BLACK };
  return { backgroundColor: buildSettings.OTP_LOGIN_BUTTON_COLOR || PRIMARYCOLOR, color: WHITE };
}

/** Opens the page on which people sign in with a code sent to their phone. */
export function MobileOtpEntry({ isPlain = false, style, otpWebViewRef, ...typed }: MobileOtpEntryProps) {
  const { LOGININPUT, PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const open = () => otpWebViewRef?.open();
  if (!AppHelper.renderOTPAsButton()) {
    return (
      <LoginLink
        title={CurrentLanguage.Language.loginView.loginWithMobile}
        color={LOGININPUT}
        onPress={open}
        testID="mobile-otp"
      />
    );
  }
  const { backgroundColor, color } = isPlain
    ? { backgroundColor: PRIMARYCOLOR, color: WHITE }
    : lookOfEdition();
  const isDisabled = !isPlain && AppHelper.isSkaipaithCsr() && hasCredentials(typed);
  return (
    <AppButton
      buttonNeutral
      textType={TextType.BOLD}
      textUppercase={!isPlain && !AppHelper.isTheSkoutron()}
      title={AppHelper.OTPLoginButtonText()}
      onPress={open}
      disabled={isDisabled}
      containerStyle={[styles.button, !isDisabled && { backgroundColor }]}
      touchableStyle={style}
      textStyle={{ color }}
      testID="mobile-otp"
    />
  );
}

const styles = AppStyleSheet.create({ button: { height: 48, borderRadius: 10 } });
