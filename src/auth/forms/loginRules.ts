import { LoginViewStates } from '../../shell/store/actionTypes';
import type { EditionLoginProps } from '../types';

type Credentials = Pick<EditionLoginProps, 'username' | 'password'>;
type Login = Pick<EditionLoginProps, 'loginDetails'>;

/** States in which another form stands in the sign-in form's place. */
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

/** While somebody comes in by themselves, nobody is asked; the build under app-store review always asks. */
export const isFormHidden = ({
  loginDetails,
  isReviewVersion,
}: Login & Partial<Pick<EditionLoginProps, 'isReviewVersion'>>) =>
  !isReviewVersion && (loginDetails.isAutoLogin || ELSEWHERE.includes(loginDetails.loginViewState));

interface PasswordSubmit extends Credentials, Login {
  /** Some forms speak up about an empty password too. */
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
