import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { provideNotices } from '../../core/notices';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { CredentialsForm } from './CredentialsForm';
import { getLoginButtonDisableState, isFormHidden } from './loginRules';

const { NORMAL, SIGNING_IN, LOGIN_ERROR, FORGOT_PASSWORD, ORGANIZATION_LOGIN } = LoginViewStates;
const login = (loginViewState: number, isAutoLogin = false) => ({
  loginViewState,
  isAutoLogin,
  failureCode: null,
  failureMessage: '',
});

afterEach(() => provideNotices(null));

it.each([
  ['mila', 'secret', NORMAL, false],
  ['mila', 'secret', LOGIN_ERROR, false],
  ['mila', 'secret', SIGNING_IN, true],
  ['  ', 'secret', NORMAL, true],
  ['mila', ' ', NORMAL, true],
  [null, null, NORMAL, true],
])(
  'with the name %j and the password %j in state %i, the login button is off: %s',
  (username, password, state, isOff) => {
    expect(getLoginButtonDisableState({ username, password, loginDetails: login(state) })).toBe(isOff);
  },
);

it.each([
  [login(NORMAL), false, false],
  [login(ORGANIZATION_LOGIN), false, false],
  [login(FORGOT_PASSWORD), false, true],
  [login(NORMAL, true), false, true],
  [login(NORMAL, true), true, false],
])('a form in state %j, under review %s, is hidden: %s', (loginDetails, isReviewVersion, isHidden) => {
  expect(isFormHidden({ loginDetails, isReviewVersion })).toBe(isHidden);
});

it.each([
  ['signs in', 'mila', 'secret', NORMAL, false, 1, null],
  ['warns about a missing name', '', 'secret', NORMAL, false, 0, 'snackbar'],
  ['warns about a missing name on iOS', '', 'secret', NORMAL, true, 0, 'alert'],
  ['only leaves an empty password', 'mila', '', NORMAL, false, 0, null],
  ['waits for the sign-in under way', 'mila', 'secret', SIGNING_IN, false, 0, null],
])('Enter in the password field %s', (_, username, password, state, isiOS, signIns, notice) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(isiOS);
  const notices = { alert: vi.fn(), snackbar: vi.fn() };
  provideNotices({ showAlert: notices.alert, showSnackbar: notices.snackbar });
  const signIn = vi.fn(async () => undefined);
  render(
    <CredentialsForm
      username={username}
      password={password}
      onUserNameChange={vi.fn()}
      onPasswordChange={vi.fn()}
      loginDetails={login(state)}
      preAuthenticationProcess={signIn}
      showPassword={false}
    />,
  );
  const submitted = vi.fn();
  document.querySelector('form')?.addEventListener('submit', submitted);
  fireEvent.keyDown(screen.getByTestId('password'), { key: 'Enter' });
  expect(signIn).toHaveBeenCalledTimes(signIns);
  // Password managers offer to save a password only when a form is submitted.
  expect(submitted).toHaveBeenCalledTimes(signIns);
  expect(notices.alert).toHaveBeenCalledTimes(Number(notice === 'alert'));
  expect(notices.snackbar).toHaveBeenCalledTimes(Number(notice === 'snackbar'));
});

it('takes no more than 15 characters of a password in one edition', () => {
  vi.spyOn(AppHelper, 'isKumoulAIG').mockReturnValue(true);
  const typed = { username: '', password: '', onUserNameChange: vi.fn(), onPasswordChange: vi.fn() };
  render(
    <CredentialsForm
      {...typed}
      loginDetails={login(NORMAL)}
      preAuthenticationProcess={vi.fn()}
      showPassword={false}
    />,
  );
  const lengths = ['username', 'password'].map(
    (id) => (screen.getByTestId(id) as HTMLInputElement).maxLength,
  );
  expect(lengths).toEqual([150, 15]);
});
