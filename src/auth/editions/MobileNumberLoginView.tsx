import { useState } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { withoutBlanks } from '../../core/lib/plainDigits';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { CredentialsForm } from '../forms/CredentialsForm';
import { ForgotCredentialsLink } from '../forms/ForgotCredentialsLink';
import { LoginLink } from '../forms/LoginLink';
import { DescriptiveStrip, LoginLogo } from '../forms/LoginLogo';
import { getLoginButtonDisableState } from '../forms/loginRules';
import { sideBySide, useSideBySide } from '../sideBySide';
import type { EditionLoginProps } from '../types';
import { hasPasswordForm } from '../waysIn';

const DIGITS = 10;

/** People sign in with their mobile number and a password, and register from here on iOS. */
export function MobileNumberLoginView(props: EditionLoginProps) {
  const { loginViewState, isAutoLogin } = props.loginDetails;
  const [showPassword, setShowPassword] = useState(false);
  const { loginView, profile } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const isDisabled = getLoginButtonDisableState(props);
  const isHidden =
    isAutoLogin || loginViewState === LoginViewStates.FORGOT_PASSWORD || !hasPasswordForm(props, false);
  const isBeside = useSideBySide();
  return (
    <View style={[styles.view, isBeside && sideBySide.view]}>
      <View style={[styles.logo, isBeside && sideBySide.half]}>
        <LoginLogo size={106} />
        <DescriptiveStrip logoKey={AppSwitchDataHelper.getWhiteLabelAppConfig().LOGIN_LOGO} />
      </View>
      {!isHidden && (
        <View style={[styles.form, isBeside && sideBySide.half]}>
          <CredentialsForm
            {...props}
            isStrict
            titleType={TextType.SEMIBOLD}
            showPassword={showPassword}
            onChangePasswordVisibility={() => setShowPassword((shown) => !shown)}
            userNameField={{
              title: profile.mobileNumber,
              keyboardType: 'number-pad',
              filter: (text) => withoutBlanks(text).slice(0, DIGITS),
            }}
            loginButton={{
              type: ButtonTypes.WARNING,
              textType: TextType.LBOLD,
              textUppercase: true,
              image: ImageAssets.login,
              directionSense: true,
              isStill: true,
              ...(isDisabled
                ? {
                    containerStyle: { backgroundColor: Theme.WHITE },
                    textStyle: { color: Theme.GREY },
                    imageStyle: { tintColor: Theme.GREY },
                  }
                : { textStyle: styles.underlined }),
            }}
          >
            <View>
              {PlatformHelper.isiOS() && (
                <LoginLink
                  title={fillTerms(loginView.registerForTrialCourse).toUpperCase()}
                  type={TextType.BOLD}
                  onPress={props.onRegisterClick}
                  testID="register"
                />
              )}
              <ForgotCredentialsLink
                {...props}
                title={loginView.forgetPassword}
                type={TextType.SEMIBOLD}
                color={Theme.TEXTCOLOR}
              />
            </View>
          </CredentialsForm>
        </View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  logo: { flexGrow: 1, justifyContent: 'center', gap: 12, paddingVertical: 30 },
  underlined: { textDecorationLine: 'underline' },
  form: { width: '100%', maxWidth: 400, alignSelf: 'center', padding: 20 },
});
