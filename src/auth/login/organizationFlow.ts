import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { keepThemeColor } from '../../core/theme/keepThemeColor';
import { links } from '../../platform/links';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { dialogs } from '../../ui/dialogs/dialogs';
import { frontScreen } from '../../ui/frontScreen';
import { fetchOrganization } from '../forms/fetchOrganization';
import { logSignInFailure } from '../logSignInFailure';
import { isUnanswered, unansweredText } from '../refusals';
import type { OrganizationLogin } from '../types';
import type { LoginScreen } from './loginScreen';

const { keys } = StorageHelper;
const RESTART_PAUSE = 500;
const REVEAL_PAUSE = 2500;
const LOOK_UP_PATIENCE = 10_000;
/**
 * States in which a restart loses nothing. Forgotten credentials have no form yet while the organisation loads, and a
 * used link for a new password sets its state without one.
 */
const IDLE: number[] = [
  LoginViewStates.NORMAL,
  LoginViewStates.LOGIN_ERROR,
  LoginViewStates.FORGOT_PASSWORD,
  LoginViewStates.RESET_PASSWORD,
];

/** Forgets the chosen organisation. An app that runs as the organisation's edition restarts as its own. */
export async function clearOrganizationData() {
  const isSwitched = AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp();
  // The refresh token goes, too: the app's own edition knows no server for it.
  const edition = isSwitched
    ? [keys.keyIsSwitchedFromWhiteLabelApp, keys.keyWhiteLabelAppConfig, keys.keyRefreshToken]
    : [];
  try {
    await StorageHelper.multiRemove([keys.keyOrganizationUrl, keys.keyOrganizationTheme, ...edition]);
  } catch {
    return;
  }
  if (!isSwitched) return;
  // The app may have become this edition through the link that launched it, and would follow that link again.
  links.forgetLaunchUrl();
  LocalesHelper.reloadJSContext();
}

/** Rejects when the service takes too long, because nobody can sign in while the app waits for it. */
const tooLate = () =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ status: 0 }), LOOK_UP_PATIENCE));

/** Whether a link has opened a form, which the organisation's page would cover. */
const hasLinkForm = ({ fields, login }: LoginScreen) =>
  fields.get().isResetPasswordView || login.loginViewState === LoginViewStates.GUEST_LOGIN;

/**
 * Restarts the app for a new colour once no sign-in runs: the link that it follows would be used up. A form
 * that a link has opened keeps the old colour: a restart would open it again, even after it was sent, or
 * after a visitor has left it to sign in with an account.
 */
function restartWhenIdle(screen: LoginScreen) {
  screen.after(RESTART_PAUSE, () => {
    const { loginViewState, isGuestLogin } = screen.login;
    if (hasLinkForm(screen)) screen.set({ showLoader: false });
    else if (!IDLE.includes(loginViewState)) restartWhenIdle(screen);
    else if (isGuestLogin) {
      screen.set({ showLoader: false });
      returnToOrganization(screen);
    } else LocalesHelper.reloadJSContext();
  });
}

/**
 * Says that the service knows no such organisation. An app that runs as its edition can become its own again
 * here, because some editions' forms have no link for that.
 */
function showUnknownOrganization({ isAuthenticated }: LoginScreen) {
  const { common, loginView } = CurrentLanguage.Language;
  const notice = { title: '', message: loginView.wrongQrCode };
  if (!AppHelper.isSwitchFromWhiteLabelApp() || isAuthenticated) {
    AppAlert.show(notice);
    return;
  }
  AppAlert.show({
    ...notice,
    positiveText: common.okButton,
    negativeText: loginView.identifyOrganization,
    onNegative: () => void clearOrganizationData(),
  });
  // A sign-in may be running. Over the home that it opens, this button would end the session.
  dialogs.stayWith(frontScreen.get());
}

/** Fetches an organisation's look and ways to sign in, and shows its own page. */
export async function getLogoConfig(screen: LoginScreen, address = ''): Promise<void> {
  const organizationUrl = AppHelper.parseOrganizationUrl(address);
  await StorageHelper.setItem(keys.keyOrganizationUrl, organizationUrl);
  let logoOverride: OrganizationLogin;
  try {
    logoOverride = await Promise.race([fetchOrganization(organizationUrl), tooLate()]);
  } catch (failure) {
    if (screen.isClosed) return;
    screen.set({ showLoader: false });
    // Without a network another notice says so.
    if (AppHelper.getOnlineStatus()) {
      if (isUnanswered(failure)) {
        logSignInFailure(failure);
        AppAlert.show({ title: '', message: unansweredText() });
      } else showUnknownOrganization(screen);
    }
    return;
  }
  if (screen.isClosed) return;
  const { clientIdentifier, themeColor } = logoOverride;
  if (clientIdentifier) AppHelper.setOrganizationDbPointer(clientIdentifier);
  // Set even if a restart for a new colour is due: the form of a link prevents that, and leads back to this page.
  screen.set({
    clientViewData: {
      logoOverride,
      isReviewVersion: screen.fields.get().isReviewVersion,
      organizationUrl,
      clientIdentifier,
      clearOrganizationData,
      onOwnSignIn: () => screen.set({ isOrganizationSpeaking: true }),
      authUrl: screen.authUrl,
    },
  });
  if (await keepThemeColor(themeColor)) {
    restartWhenIdle(screen);
    return;
  }
  if (hasLinkForm(screen)) {
    screen.set({ showLoader: false });
    return;
  }
  screen.set({ redirectToClientView: true });
  screen.after(REVEAL_PAUSE, () => {
    // Read this only now: a password reset may have begun during the pause.
    const { redirectToClientView } = screen.fields.get();
    screen.set({ enableClientView: redirectToClientView, showLoader: false });
  });
}

/** Shows the organisation's page once somebody has left the form of a link, which had kept it away. */
export function returnToOrganization({ fields, authUrl, set }: LoginScreen) {
  const { clientViewData } = fields.get();
  if (!clientViewData) return;
  set({
    clientViewData: { ...clientViewData, authUrl },
    redirectToClientView: true,
    enableClientView: true,
  });
}

export const leaveOrganization = (screen: LoginScreen) =>
  screen.set({
    clientViewData: null,
    redirectToClientView: false,
    enableClientView: false,
    isOrganizationSpeaking: false,
    // The person may have picked another language on the organisation's page.
    currentLanguage: CurrentLanguage.languageKey,
  });
