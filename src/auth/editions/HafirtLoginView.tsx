import { useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { CredentialsForm } from '../forms/CredentialsForm';
import { ForgotCredentialsLink } from '../forms/ForgotCredentialsLink';
import { isFormHidden } from '../forms/loginRules';
import { MobileOtpEntry } from '../forms/MobileOtpEntry';
import type { EditionLoginProps } from '../types';
import { hasOtpEntry, hasPasswordForm } from '../waysIn';
import { SignOnButton } from './SignOnButton';

const PoweredBy = () => (
  <View style={styles.poweredBy}>
    <AppText>Powered by</AppText>
    <AppImage
      renderOnlyIcon
      source={ImageAssets.hafirtLogo}
      pictureStyles={styles.picture}
      accessibilityLabel="Hafirt"
    />
  </View>
);

function ApplicantForm(props: EditionLoginProps) {
  const { applicantPlaceholder, preEmployeeMessage } = CurrentLanguage.Language.loginView;
  const { Theme } = CurrentTheme;
  const isOnDark = !props.isNewLoginPage && AppHelper.isDarkBackgroundLogin();
  return (
    <>
      <AppText type={TextType.SBOLD} style={styles.message}>{`(${preEmployeeMessage})`}</AppText>
      <CredentialsForm
        {...props}
        titleType={TextType.BOLD}
        userNameField={{ title: applicantPlaceholder }}
        loginButton={{
          textType: TextType.LSEMIBOLD,
          containerStyle: { backgroundColor: Theme.PRIMARYCOLOR },
        }}
      >
        <ForgotCredentialsLink
          {...props}
          type={TextType.NORMAL}
          color={isOnDark ? Theme.WHITE : Theme.ALERT}
        />
      </CredentialsForm>
    </>
  );
}

/**
 * Members of the company sign in with a code sent to their phone, people who are about to join it with name
 * and password.
 */
export function HafirtLoginView(props: EditionLoginProps) {
  const [shouldShowApplicantLogin, setApplicantLogin] = useState(false);
  const hasOtp = hasOtpEntry(props);
  return (
    <View style={styles.view}>
      {!isFormHidden(props) && (
        <View style={styles.form}>
          {hasOtp && <MobileOtpEntry {...props} isPlain />}
          {shouldShowApplicantLogin && <ApplicantForm {...props} />}
          {!shouldShowApplicantLogin && hasPasswordForm(props, hasOtp) && (
            <SignOnButton
              title={CurrentLanguage.Language.loginView.applicantLogin}
              onPress={() => setApplicantLogin(true)}
              testID="applicant-login"
            />
          )}
        </View>
      )}
      <PoweredBy />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  form: {
    flexGrow: 1,
    justifyContent: 'center',
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    gap: 16,
    paddingHorizontal: 20,
  },
  message: { textAlign: 'center', color: Theme.TEXTCOLORTHREE },
  poweredBy: { alignSelf: 'flex-end', alignItems: 'center', gap: 15, padding: 30 },
  picture: { width: 120, height: 30 },
});
