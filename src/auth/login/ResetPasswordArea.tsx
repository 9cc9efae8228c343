import { readList } from '../../core/lib/readValues';
import { links } from '../../platform/links';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { LoginDetails } from '../../shell/store/reducers';
import { ResetPasswordView } from '../passwords/ResetPasswordView';
import { forgetDemandedPassword } from './loginLinks';
import type { LoginScreen } from './loginScreen';
import { newPasswordContext } from './newPasswordContext';
import { returnToOrganization } from './organizationFlow';
import { preAuthenticationProcess, signInAgain } from './screenSignIn';

interface ResetPasswordAreaProps {
  screen: LoginScreen;
  login: LoginDetails;
  isOnDark: boolean;
}

/** The form for a new password, opened by a link or by a sign-in that demands one. */
export function ResetPasswordArea({ screen, login, isOnDark }: ResetPasswordAreaProps) {
  // Not `screen.authUrl`: another link may have arrived while the form is open.
  const { passwordLink } = screen.fields.get();
  const { source, ...context } = newPasswordContext({ params: screen.params, authUrl: passwordLink }, login);

  const leave = (isUnchanged: boolean) => {
    // The link is used up, so later sign-ins must not follow it, nor a restart for another language.
    screen.authUrl = null;
    links.forgetLaunchUrl();
    screen.set({ isResetPasswordView: false });
    forgetDemandedPassword(screen);
    screen.updateState({ loginViewState: LoginViewStates.NORMAL });
    returnToOrganization(screen);
    // The link may have been opened while somebody was signed in. But if a sign-in has demanded the password,
    // the stored session may be another person's.
    if (context.isUrlReset && isUnchanged) void signInAgain(screen);
  };
  const signIn = (username: string, password: string) => {
    screen.set({ username, password });
    // This name comes from the server: send it unchanged, unlike a typed one.
    void preAuthenticationProcess(screen, { username });
  };

  return (
    <ResetPasswordView
      {...context}
      isForgotCredentials={source.isForgotCredentials ?? false}
      intermediateAccessToken={source.intermediateAccessToken ?? ''}
      passwordComplexityRules={readList(source.passwordComplexityRules)}
      passwordRegex={source.passwordRegex ?? ''}
      request={source.request}
      dispatch={source.dispatch}
      navigation={screen.navigation}
      isOnDark={isOnDark}
      onCancel={leave}
      triggerLogin={signIn}
    />
  );
}
