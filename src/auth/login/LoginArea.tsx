import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { loadable } from '../../shell/loadable';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { LoginDetails } from '../../shell/store/reducers';
import { FeatureType, PageName, useAutomationIdGenerator } from '../../ui/automation';
import { LoadingMask } from '../../ui/LoadingMask';
import { EditionLoginView } from '../editions/EditionLoginView';
import { proceedGuestLogin } from '../proceedGuestLogin';
import type { GuestRecord } from '../proceedRegisterGuestURl';
import type { EditionLoginProps } from '../types';
import { isMsalEdition, onGoogleAuth, signInWithMsal } from './accountSignIn';
import { isFormOnDark, isNewLoginPage } from './loginLook';
import type { LoginFields, LoginScreen } from './loginScreen';
import { moreLogin } from './moreLogin';
import { clearOrganizationData, returnToOrganization } from './organizationFlow';
import { preAuthenticationProcess } from './screenSignIn';

// Loaded on demand: most people see only the usual login form.
const GuestRegisterView = loadable(async () => (await moreLogin()).GuestRegisterView);
const ResetPasswordArea = loadable(async () => (await moreLogin()).ResetPasswordArea);
const OrganizationTabView = loadable(async () => (await moreLogin()).OrganizationTabView);
const ForgotCredentialsView = loadable(async () => (await moreLogin()).ForgotCredentialsView);

// biome-ignore lint/correctness/useHookAtTopLevel: not a hook, it only joins names
const getAutomationIdPrefix = useAutomationIdGenerator(FeatureType.LOGIN, PageName.LOGIN_VIEW);

interface LoginAreaProps extends Pick<EditionLoginProps, 'languageModalRef' | 'callBackRef'> {
  screen: LoginScreen;
  fields: LoginFields;
  login: LoginDetails;
}

/** The props for the login forms of all editions. */
function editionProps({ screen, fields, login, ...refs }: LoginAreaProps): EditionLoginProps {
  const redraw = (key?: string) => screen.set({ currentLanguage: key ?? CurrentLanguage.languageKey });
  return {
    username: fields.username,
    password: fields.password,
    onUserNameChange: (username) => screen.set({ username }),
    onPasswordChange: (password) => screen.set({ password }),
    loginDetails: login,
    updateState: screen.updateState,
    preAuthenticationProcess: (extra) => preAuthenticationProcess(screen, extra),
    otpWebViewRef: { open: () => screen.sheet.current?.open(), close: () => screen.sheet.current?.close() },
    changeOTPUrl: async (otpUrl) => screen.set({ otpUrl }),
    isReviewVersion: fields.isReviewVersion,
    isNewLoginPage: isNewLoginPage(),
    showPassword: fields.showPassword,
    onChangePasswordVisibility: () => screen.set({ showPassword: !fields.showPassword }),
    getAutomationIdPrefix,
    // People register on the edition's own web page, which the sheet shows.
    onRegisterClick: () => screen.sheet.current?.open(),
    onGoogleAuth: (userName) => onGoogleAuth(screen, userName),
    msalEnabled: isMsalEdition(),
    signInWithMsal: () => signInWithMsal(screen),
    setAppLanguage: redraw,
    updateLoginDetails: () => redraw(),
    currentLanguage: fields.currentLanguage,
    ...refs,
  };
}

/** Signs a visitor in. Their form stays open until then, so that a failure loses nothing that was typed. */
async function signInGuest(screen: LoginScreen, guest: GuestRecord) {
  screen.set({ isGuestSigningIn: true });
  await screen.dispatch(proceedGuestLogin(guest, screen.navigation));
  if (!screen.isClosed && screen.login.loginViewState !== LoginViewStates.SIGNING_IN) {
    screen.updateState({ loginViewState: LoginViewStates.GUEST_LOGIN, isAutoLogin: false });
  }
  screen.set({ isGuestSigningIn: false });
}

/** Shows the form for the state that the sign-in is in. */
export function LoginArea(props: LoginAreaProps) {
  const { screen, fields, login } = props;
  const { loginView } = CurrentLanguage.Language;
  const { loginViewState, isAutoLogin } = login;
  const toForm = (more: object = {}) =>
    screen.updateState({ loginViewState: LoginViewStates.NORMAL, ...more });

  if (loginViewState === LoginViewStates.GUEST_LOGIN || fields.isGuestSigningIn) {
    return (
      <GuestRegisterView
        sessionToken={fields.sessionToken}
        isBusy={fields.isGuestSigningIn}
        isOnDark={isFormOnDark()}
        onGuestLogin={(guest) => void signInGuest(screen, guest)}
        onCancel={(isGuestLogin) => {
          toForm({ isGuestLogin });
          returnToOrganization(screen);
        }}
      />
    );
  }
  if (loginViewState === LoginViewStates.RESET_PASSWORD && fields.isResetPasswordView) {
    // Each link has a form of its own: what is typed for one person must not change another's password.
    return (
      <ResetPasswordArea key={fields.passwordLink} screen={screen} login={login} isOnDark={isFormOnDark()} />
    );
  }
  // The organisation's page has this form, too, and would replace it while somebody types.
  const isOrganizationAwaited = fields.hasOrganization && fields.showLoader;
  if (loginViewState === LoginViewStates.FORGOT_PASSWORD && !isOrganizationAwaited) {
    return (
      <ForgotCredentialsView
        navigation={screen.navigation}
        onCancel={() => toForm()}
        isOnDark={isFormOnDark()}
      />
    );
  }
  const isSigningIn = loginViewState === LoginViewStates.SIGNING_IN;
  const isEntering = isAutoLogin && (isSigningIn || fields.isStarting);
  if (AppHelper.shouldDisplayUnifiedLogin() && !fields.isReviewVersion) {
    // Choosing an organisation would end the sign-in that is under way.
    if (isSigningIn || isEntering) {
      return <LoadingMask text={loginView.authenticatingUser} style={styles.clear} />;
    }
    if (fields.isReviewVersionDataFetched && !fields.showLoader) {
      return (
        <OrganizationTabView
          clearOrganizationData={clearOrganizationData}
          navigation={screen.navigation}
          onBegin={() => screen.set({ isIdentifying: true })}
        />
      );
    }
    const { orgLoginLoading, orgTabViewLoading } = loginView;
    const text = fields.redirectToClientView ? orgLoginLoading : orgTabViewLoading;
    return <LoadingMask text={text} style={styles.clear} />;
  }
  if (isOrganizationAwaited) {
    const text = isEntering ? loginView.authenticatingUser : loginView.orgLoginLoading;
    return <LoadingMask text={text} style={styles.clear} />;
  }
  return (
    <>
      <EditionLoginView {...editionProps(props)} />
      {isEntering && <LoadingMask text={loginView.authenticatingUser} style={styles.clear} />}
    </>
  );
}

const styles = AppStyleSheet.create({ clear: { backgroundColor: 'transparent' } });
