import { type RefObject, useEffect, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logOut } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { LoginDetails } from '../../shell/store/reducers';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { beginSignIn } from '../beginSignIn';
import { consentKey } from '../consentKey';
import { CookieConsentSheet } from '../forms/CookieConsentSheet';
import { onAuthenticationComplete } from '../onAuthenticationComplete';
import { dropPushToken } from '../pushToken';
import { removeRefreshToken } from '../refreshToken';
import { SignInStopped, showSignInFailure } from '../showSignInFailure';
import { startSession } from '../startSession';
import type { HeldSignIn } from '../types';
import type { LoginScreen } from './loginScreen';

/** Continues the sign-in that was waiting for the person to accept cookies. */
async function acceptCookies(screen: LoginScreen, held: HeldSignIn): Promise<void> {
  // A link has begun to sign in somebody else while the question was open.
  if (screen.login.loginViewState === LoginViewStates.SIGNING_IN) return;
  const { authResponse, navigation, request, dispatch, token } = held;
  const isOvertaken = beginSignIn();
  screen.updateState({ loginViewState: LoginViewStates.SIGNING_IN, cookieConsentRequest: undefined });
  try {
    await StorageHelper.setItemPromise(
      consentKey(authResponse.authenticatedUser),
      AppHelper.cookieConsentAcceptedState,
    );
    if (isOvertaken()) return;
    // After a one-time code, this screen was opened again, and requests no longer belong to the session.
    startSession(authResponse);
    const { isReviewVersion } = screen.fields.get();
    await onAuthenticationComplete(authResponse, navigation, request, dispatch, token, isReviewVersion);
  } catch (failure) {
    if (!isOvertaken()) showSignInFailure(failure, dispatch);
  }
}

/**
 * Cancels the waiting sign-in, and the session that the server has granted for it. Otherwise, the next person
 * could sign in with what is stored, and accept.
 */
function rejectCookies({ dispatch, set }: LoginScreen) {
  showSignInFailure(new SignInStopped(), dispatch);
  removeRefreshToken();
  dropPushToken();
  set({ username: '', password: '' });
  dispatch(logOut());
}

export function CookieConsentArea({ screen, login }: { screen: LoginScreen; login: LoginDetails }) {
  const sheet = useRef<ModalBoxHandle>(null);
  const held = login.cookieConsentRequest;
  const isAsked = login.loginViewState === LoginViewStates.COOKIE_CONSENT;
  useEffect(() => {
    if (isAsked) sheet.current?.open();
  }, [isAsked]);

  const settings = held?.authResponse.authenticatedUser.applicationSettings;
  const domainId = held && ApplicationSettingsHelper.cookieConsentDomainId(settings);
  // The answer ends the request, but the sheet shows its page until it has slid out.
  const [shownId, setShownId] = useState(domainId);
  if (domainId !== undefined && domainId !== shownId) setShownId(domainId);
  return (
    <CookieConsentSheet
      ref={sheet as RefObject<ModalBoxHandle>}
      cookieConsentDomainId={shownId}
      onAccept={() => held && void acceptCookies(screen, held)}
      onReject={() => rejectCookies(screen)}
    />
  );
}
