import { useEffect, useRef } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { GoogleSignInCode, googleAccounts } from '../../platform/accounts';
import { buildSettings } from '../../platform/buildSettings';
import { googleClient } from '../../platform/googleClient';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { useIsMounted } from '../../ui/useIsMounted';
import { logSignInFailure } from '../logSignInFailure';
import type { EditionLoginProps } from '../types';
import { getUserByEmail } from '../userDirectory';

type Failure = Partial<Error & AjaxFailure & { code: string }>;

const UNSPOKEN: (string | undefined)[] = [GoogleSignInCode.CANCELLED, GoogleSignInCode.IN_PROGRESS];

function explain(failure: Failure) {
  if (UNSPOKEN.includes(failure.code)) return;
  const { googleFailed, playServicesOutdated } = CurrentLanguage.Language.login;
  if (failure.code === GoogleSignInCode.PLAY_SERVICES_NOT_AVAILABLE) {
    AppAlert.show({ title: playServicesOutdated });
    return;
  }
  logSignInFailure(failure);
  AppAlert.show({ title: googleFailed, message: failure.message || failure.statusText });
}

/**
 * Returns what a press on Google's button does: it finds the platform's user behind the account, and passes the user
 * name to `onGoogleAuth`.
 */
export function useGoogleSignIn({ onGoogleAuth }: Pick<EditionLoginProps, 'onGoogleAuth'>) {
  const isBusy = useRef(false);
  const isMounted = useIsMounted();
  useEffect(() => {
    const { GOOGLE_CLIENT_ID_IOS, GOOGLE_CLIENT_ID_ANDROID } = buildSettings;
    googleAccounts.configure({
      webClientId: PlatformHelper.isiOS() ? GOOGLE_CLIENT_ID_IOS : GOOGLE_CLIENT_ID_ANDROID,
    });
  }, []);

  return async () => {
    if (isBusy.current) return;
    // Browsers can't tell that Google's page was closed: the button has to work again at once there.
    isBusy.current = googleClient !== null;
    try {
      const { email } = await googleAccounts.signIn();
      isBusy.current = true;
      const user = await getUserByEmail(email);
      // Somebody has signed in by other means since. The next step would end their session.
      if (!isMounted.current) return;
      // Not an `Error`: those are logged as faults.
      if (!user?.userName) throw { message: 'There is no user with this account' } satisfies Failure;
      await onGoogleAuth(user.userName);
    } catch (failure) {
      if (isMounted.current) explain((failure ?? {}) as Failure);
    }
    isBusy.current = false;
  };
}
