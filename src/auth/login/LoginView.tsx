import { useContext, useEffect, useRef, useState } from 'react';
import { shallowEqual, useSelector, useStore } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { retryAfterAbsence } from '../../platform/retryAfterAbsence';
import { fetchHome } from '../../shell/launch/loadHome';
import { loadable } from '../../shell/loadable';
import { ScreenPropertiesContext } from '../../shell/navigation/ScreenPropertiesContext';
import type { ScreenProps } from '../../shell/registry';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { AppState, AppStore } from '../../shell/store/configureStore';
import type { LoginDetails } from '../../shell/store/reducers';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { dialogs } from '../../ui/dialogs/dialogs';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { frontScreen } from '../../ui/frontScreen';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { announceLoginFailure } from '../announceLoginFailure';
import { getLoginErrorMessage } from '../getLoginErrorMessage';
import { offerAnotherTry } from '../offerAnotherTry';
import { canSignInOffline } from '../signInOffline';
import { type EditionLoginProps, SERVICE_AWAY } from '../types';
import { CookieConsentArea } from './CookieConsentArea';
import { getUserRefAndLogin } from './hostAppNotice';
import { LoginArea } from './LoginArea';
import { LoginCorner } from './LoginCorner';
import { LoginFrame } from './LoginFrame';
import { showResetPassword } from './loginLinks';
import { getStatusBarConfiguration } from './loginLook';
import { createLoginScreen, type LoginScreen } from './loginScreen';
import { moreLogin } from './moreLogin';
import { leaveOrganization } from './organizationFlow';
import { hostTokenOf, isSessionOwn, signInAgain } from './screenSignIn';
import { listen, startLogin } from './startLogin';
import { WebLoginSheet } from './WebLoginSheet';

const OrganizationLoginView = loadable(async () => (await moreLogin()).OrganizationLoginView);
const CodePushUpdateModal = loadable(async () => (await moreLogin()).CodePushUpdateModal, { isQuiet: true });

/** States in which the notice about a failed sign-in stays open. Any other state closes it. */
const AFTER_ATTEMPT: number[] = [
  LoginViewStates.NORMAL,
  LoginViewStates.LOGIN_ERROR,
  LoginViewStates.GUEST_LOGIN,
];

/** Offers what else can be done when a stored sign-in or a token got no answer. */
async function offerWaysIn(screen: LoginScreen) {
  const hasSession = (await screen.findRefreshToken()) !== null && (await isSessionOwn(screen));
  const canGoOffline = hasSession && (await canSignInOffline());
  // Another sign-in may have begun since.
  const isOver = () => screen.isClosed || screen.login.failureCode !== SERVICE_AWAY;
  const offer = () =>
    offerAnotherTry(
      () => void screen.tryAgain(),
      canGoOffline ? () => void signInAgain(screen, { isOffline: true }) : undefined,
    );
  const { tryAgain } = screen;
  const goOn = async () => {
    if (isOver()) return;
    if (!screen.newLink) return void screen.tryAgain();
    // People came back through a link: trying again now would lose its question or form, and most links sign
    // in by themselves.
    await screen.newLink.catch(() => undefined);
    if (isOver() || screen.tryAgain !== tryAgain) return;
    // The offer must not outlive this screen.
    offer();
    dialogs.stayWith(frontScreen.get());
  };
  if (!isOver() && !retryAfterAbsence(() => void goOn())) offer();
}

/**
 * Says why a sign-in failed in an edition without a form, and how to continue: in the person's own account if
 * only a link was refused, otherwise from the app that people come from.
 */
async function leadOn(screen: LoginScreen, failure: Pick<LoginDetails, 'failureCode' | 'failureMessage'>) {
  const isOfLink = screen.linkToken !== '' && screen.linkToken !== hostTokenOf(screen);
  // Other codes are texts.
  const isRefusal = typeof failure.failureCode === 'number';
  if (isOfLink && isRefusal && (await screen.findRefreshToken())) {
    AppAlert.show({
      message: getLoginErrorMessage(failure),
      neutralText: CurrentLanguage.Language.common.okButton,
      onNeutral: () => void signInAgain(screen),
    });
    return;
  }
  announceLoginFailure(failure);
  await getUserRefAndLogin(screen);
}

/**
 * Says once why a sign-in failed, unless an organisation's own page does. The notice closes with the next
 * attempt, or when another form opens.
 */
function useFailureNotice(screen: LoginScreen, login: LoginDetails, isSilent: boolean) {
  const { failureCode, failureMessage, loginViewState } = login;
  const before = useRef({ failureCode, loginViewState });
  useEffect(() => {
    const last = before.current;
    before.current = { failureCode, loginViewState };
    if (loginViewState !== last.loginViewState && !AFTER_ATTEMPT.includes(loginViewState)) Snackbar.dismiss();
    if (failureCode === last.failureCode || failureCode === null || failureCode === undefined) return;
    if (failureCode === SERVICE_AWAY) void offerWaysIn(screen);
    else if (isSilent) return;
    else if (AppHelper.allowLogin() || screen.fields.get().isGuestSigningIn) {
      announceLoginFailure({ failureCode, failureMessage });
    }
    // Wait until the sign-in has ended: until then, a refused token may still count as stored.
    else screen.after(0, () => void leadOn(screen, { failureCode, failureMessage }));
  }, [screen, failureCode, failureMessage, loginViewState, isSilent]);
}

/** Opens the form for a new password when a sign-in on this screen demands one. */
function useDemandedPassword(screen: LoginScreen, { loginViewState, handleFirstTimeLogin }: LoginDetails) {
  useEffect(() => {
    if (loginViewState !== LoginViewStates.RESET_PASSWORD) return;
    if (handleFirstTimeLogin) showResetPassword(screen);
    else if (!AppHelper.shouldDisplayUnifiedLogin()) screen.set({ isResetPasswordView: true });
  }, [screen, loginViewState, handleFirstTimeLogin]);
}

/** The screen for everybody who is not signed in. */
export function LoginView({ navigation, route }: ScreenProps<'LOGIN_VIEW'>) {
  const store = useStore() as AppStore;
  const { authToken } = useContext(ScreenPropertiesContext);
  const [screen] = useState(() =>
    createLoginScreen({ navigation, params: route.params ?? {}, store, launchToken: authToken }),
  );
  const fields = screen.fields.use();
  const login = useSelector((state: AppState) => state.loginDetails, shallowEqual);
  const isAuthenticated = useSelector((state: AppState) => state.userDetails.isAuthenticated);
  const languageModalRef = useRef<ModalBoxHandle>(null);
  const callBackRef: EditionLoginProps['callBackRef'] = useRef(null);

  useEffect(() => {
    const end = listen(screen);
    void startLogin(screen).finally(() => screen.set({ isStarting: false }));
    return end;
  }, [screen]);
  const isTyping = fields.username !== '';
  useEffect(() => {
    if (isTyping) fetchHome();
  }, [isTyping]);
  useFailureNotice(screen, login, fields.isOrganizationSpeaking);
  useDemandedPassword(screen, login);

  const isEntering =
    login.loginViewState === LoginViewStates.SIGNING_IN || (login.isAutoLogin && fields.isStarting);
  const [offer, setOffer] = useState(fields.release);
  // During a sign-in, show no new offer: it would close with this page, and the home makes its own. An offer
  // that is already shown stays, as its update may be downloading.
  if (offer !== fields.release && !(fields.release && isEntering)) setOffer(fields.release);

  if (isAuthenticated) return null;
  const redraw = () => screen.set({ currentLanguage: CurrentLanguage.languageKey });
  const sheetUrl = fields.otpUrl || (AppHelper.getOtpUrl() && AppHelper.getOtpUrl() + fields.customAttribute);
  const organization = fields.redirectToClientView && fields.enableClientView ? fields.clientViewData : null;
  // An organisation's own page shows language and version itself.
  const corner =
    fields.showLoader || organization ? null : (
      <LoginCorner
        appVersion={fields.appVersion}
        currentLanguage={fields.currentLanguage}
        languageModalRef={languageModalRef}
        onChangeLanguage={redraw}
      />
    );
  const overlay = (
    <>
      <CookieConsentArea screen={screen} login={login} />
      <WebLoginSheet screen={screen} url={sheetUrl} callBackRef={callBackRef} />
      {offer && (
        <CodePushUpdateModal
          showUpdateModal
          isMandatory={offer.isMandatory}
          onCloseModal={() => screen.set({ release: null })}
        />
      )}
      {organization && (
        <OrganizationLoginView
          navigation={navigation}
          route={route}
          data={organization}
          onBack={() => leaveOrganization(screen)}
        />
      )}
    </>
  );
  return (
    <LoginFrame corner={corner} overlay={overlay}>
      <StatusBarConfiguration {...getStatusBarConfiguration()} />
      {/* Left out behind an organisation's own page, where the Tab key and password managers would still find it. */}
      {!organization && (
        <LoginArea
          screen={screen}
          fields={fields}
          login={login}
          languageModalRef={languageModalRef}
          callBackRef={callBackRef}
        />
      )}
    </LoginFrame>
  );
}
