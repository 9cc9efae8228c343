import { LoginViewStates } from '../../shell/store/actionTypes';
import type { EditionLoginProps } from '../types';

type Credentials = Pick<EditionLoginProps, 'username' | 'password'>;
type Login = Pick<EditionLoginProps, 'loginDetails'>;

/** States in which another form is shown in place of the sign-in form. */
const ELSEWHERE: number[] = [
  LoginViewStates.FORGOT_PASSWORD,
  LoginViewStates.RESET_PASSWORD,
  LoginViewStates.GUEST_LOGIN,
];

export const isSigningIn = ({ loginDetails }: Login) =>
  loginDetails.loginViewState === LoginViewStates.SIGNING_IN;

export const hasCredentials = ({ username, password }: Credentials) =>
  Boolean(username?.trim() && password?.trim());

export const getLoginButtonDisableState = (props: Credentials & Login) =>
  isSigningIn(props) || !hasCredentials(props);

/**
 * The form is hidden during an automatic sign-in and while another form is shown. The build under app-store
 * review always shows it.
 */
export const isFormHidden = ({
  loginDetails,
  isReviewVersion,
}: Login & Partial<Pick<EditionLoginProps, 'isReviewVersion'>>) =>
  !isReviewVersion && (loginDetails.isAutoLogin || ELSEWHERE.includes(loginDetails.loginViewState));

interface PasswordSubmit extends Credentials, Login {
  /** Warns about an empty password, too, instead of doing nothing. */
  isStrict?: boolean;
}

/** What the return key of the password field does. */
export function onPasswordSubmit({
  isStrict = false,
  ...form
}: PasswordSubmit): 'signIn' | 'warn' | 'nothing' {
  if (isSigningIn(form) || (!form.password && !isStrict)) return 'nothing';
  return hasCredentials(form) ? 'signIn' : 'warn';
}
