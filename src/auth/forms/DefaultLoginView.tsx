import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { buildSettings } from '../../platform/buildSettings';
import { loadable } from '../../shell/loadable';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { moreLogin } from '../login/moreLogin';
import { sideBySide, useSideBySide } from '../sideBySide';
import type { EditionLoginProps } from '../types';
import { hasOtpEntry, hasPasswordForm } from '../waysIn';
import { CredentialsForm } from './CredentialsForm';
import { ForgotCredentialsLink } from './ForgotCredentialsLink';
import { DescriptiveStrip, LoginLogo } from './LoginLogo';
import { logoBlock } from './logoBlock';
import { MobileOtpEntry } from './MobileOtpEntry';
import { leadsToOrganizations, OrganizationArea, OrganizationLink } from './OrganizationArea';

const OrganizationUrlPromptView = loadable(async () => (await moreLogin()).OrganizationUrlPromptView);
const LoginLogoTuvessa = loadable(async () => (await moreLogin()).LoginLogoTuvessa, {
  isQuiet: true,
});

function forgotCredentialsText(): string {
  const { loginView } = CurrentLanguage.Language;
  if (AppHelper.isKregerIndo()) return loginView.forgotCredentialsKREGERIndo;
  return AppHelper.isFutheisDaivex() ? loginView.forgotPassword : loginView.forgotCredentials;
}

function Logo() {
  const block = logoBlock();
  return (
    <View style={[styles.logo, useSideBySide() && sideBySide.half]}>
      {block === 'logo' && <LoginLogo />}
      {block === 'banner' && <LoginLogoTuvessa />}
      <DescriptiveStrip logoKey={buildSettings.LOGIN_LOGO} />
    </View>
  );
}

function CredentialBlock({ isOnDark, ...props }: EditionLoginProps & { isOnDark: boolean }) {
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const showsOtpEntry = hasOtpEntry(props);
  const otherWays = (
    <>
      {showsOtpEntry && <MobileOtpEntry {...props} style={styles.otp} />}
      <OrganizationLink {...props} isOnDark={isOnDark} />
    </>
  );
  if (!hasPasswordForm(props, showsOtpEntry || leadsToOrganizations())) return otherWays;
  return (
    <CredentialsForm {...props} isOnDark={isOnDark}>
      <View>
        <ForgotCredentialsLink
          {...props}
          title={forgotCredentialsText()}
          color={isOnDark ? WHITE : PRIMARYCOLOR}
        />
        {otherWays}
      </View>
    </CredentialsForm>
  );
}

/** Name and password: the form of every edition that has none of its own. */
export function DefaultLoginView(props: EditionLoginProps) {
  const { loginDetails, isReviewVersion, isNewLoginPage, updateState } = props;
  // The newer page puts the form on a white panel.
  const isOnDark = !isNewLoginPage && AppHelper.isDarkBackgroundLogin();
  const isBeside = useSideBySide() && !isNewLoginPage;
  return (
    <View style={[styles.view, isBeside && sideBySide.view]}>
      {!isNewLoginPage && <Logo />}
      {(isReviewVersion || !loginDetails.isAutoLogin) && (
        <View style={[styles.form, isBeside && sideBySide.half]}>
          {loginDetails.loginViewState === LoginViewStates.ORGANIZATION_LOGIN ? (
            <OrganizationArea updateState={updateState} isOnDark={isOnDark}>
              <OrganizationUrlPromptView isReviewVersion={isReviewVersion} isOnDark={isOnDark} />
            </OrganizationArea>
          ) : (
            <CredentialBlock {...props} isOnDark={isOnDark} />
          )}
        </View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  logo: { flexGrow: 1, justifyContent: 'center', gap: 12, paddingVertical: 24 },
  form: { width: '100%', maxWidth: 400, alignSelf: 'center', paddingHorizontal: 20, paddingVertical: 12 },
  otp: { marginVertical: 8 },
});
