import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LanguageSwitcherView } from '../../shell/LanguageSwitcherView';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { TextType } from '../../ui/AppText';
import { CredentialsForm } from '../forms/CredentialsForm';
import { ForgotCredentialsLink } from '../forms/ForgotCredentialsLink';
import { LoginLogoTuvessa } from '../forms/LoginLogoTuvessa';
import { getLoginButtonDisableState, isFormHidden } from '../forms/loginRules';
import { logoBlock } from '../forms/logoBlock';
import { MobileOtpEntry } from '../forms/MobileOtpEntry';
import { leadsToOrganizations, OrganizationArea, OrganizationLink } from '../forms/OrganizationArea';
import { OrganizationUrlPromptView } from '../forms/OrganizationUrlPromptView';
import { sideBySide, useSideBySide } from '../sideBySide';
import type { EditionLoginProps } from '../types';
import { hasOtpEntry, hasPasswordForm } from '../waysIn';

const BLUE = '#4285F6';

function LanguageRow(props: EditionLoginProps) {
  if (!AppHelper.canSupportVariableLanguages) return null;
  return (
    <View style={styles.languages}>
      <LanguageSwitcherView
        isGlobe={false}
        forwardedRef={props.languageModalRef}
        currentLanguage={props.currentLanguage}
        color={CurrentTheme.Theme.BLACK}
        onChangeLanguage={(key: string) => {
          props.setAppLanguage(key);
          props.updateLoginDetails();
        }}
      />
    </View>
  );
}

function Form(props: EditionLoginProps) {
  const { loginDetails, updateState, isReviewVersion } = props;
  if (loginDetails.loginViewState === LoginViewStates.ORGANIZATION_LOGIN) {
    return (
      <OrganizationArea updateState={updateState}>
        <OrganizationUrlPromptView isReviewVersion={isReviewVersion} />
      </OrganizationArea>
    );
  }
  const otpMargins = AppHelper.isKouporLife() ? styles.closeOtp : styles.otp;
  const hasOtp = hasOtpEntry(props);
  const otherWays = (
    <>
      {hasOtp && <MobileOtpEntry {...props} style={otpMargins} />}
      <OrganizationLink {...props} />
    </>
  );
  if (!hasPasswordForm(props, hasOtp || leadsToOrganizations())) return otherWays;
  return (
    <CredentialsForm
      {...props}
      titleType={TextType.BOLD}
      loginButton={{
        containerStyle: [styles.button, !getLoginButtonDisableState(props) && { backgroundColor: BLUE }],
      }}
    >
      <View>
        <ForgotCredentialsLink {...props} />
        {otherWays}
      </View>
    </CredentialsForm>
  );
}

/** The branded edition: the usual form under a banner, with a language switch of its own. */
export function TuvessaLoginView(props: EditionLoginProps) {
  const isBeside = useSideBySide();
  return (
    <View style={[styles.view, isBeside && sideBySide.view]}>
      {logoBlock() !== 'nothing' && <LoginLogoTuvessa />}
      <View style={[styles.column, isBeside && sideBySide.half]}>
        <LanguageRow {...props} />
        {!isFormHidden(props) && <Form {...props} />}
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  column: {
    width: '100%',
    maxWidth: 364,
    alignSelf: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingTop: 21,
  },
  languages: { alignItems: 'flex-end' },
  button: { borderRadius: 25 },
  otp: { marginTop: 15, marginBottom: 30 },
  closeOtp: { marginVertical: 2 },
});
