import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { provideNotices } from '../../core/notices';
import { GoogleSignInCode, googleAccounts } from '../../platform/accounts';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { moreLogin } from '../login/moreLogin';
import type { EditionLoginProps } from '../types';
import * as directory from '../userDirectory';
import { EditionLoginView } from './EditionLoginView';
import { editionLogins } from './editionLogins';

const sheet = { open: vi.fn(), close: vi.fn() };
const changeOTPUrl = vi.fn(async () => undefined);
const callBackRef: EditionLoginProps['callBackRef'] = { current: null };

async function open(ENV: string, props: Partial<EditionLoginProps> = {}) {
  AppSwitchDataHelper.setWhiteLabelAppConfig({
    ENV,
    LOGIN_LOGO: 'LoginLogo',
    OTP_LOGIN_URL: 'https://a.test',
  });
  const loginDetails = {
    loginViewState: LoginViewStates.NORMAL,
    isAutoLogin: false,
    failureCode: null,
    failureMessage: '',
  };
  const all = {
    loginDetails,
    otpWebViewRef: sheet,
    changeOTPUrl,
    callBackRef,
    languageModalRef: { current: null },
  };
  const opened = render(
    <EditionLoginView {...({ ...all, currentLanguage: 'en', ...props } as unknown as EditionLoginProps)} />,
  );
  await screen.findAllByRole('button');
  return opened;
}

beforeAll(moreLogin);
beforeEach(() => {
  sheet.open.mockClear();
  changeOTPUrl.mockClear();
  provideNotices({ showAlert: vi.fn(), showSnackbar: vi.fn() });
});

it('every edition offers a way in, and the reviewers’ build name and password', async () => {
  for (const ENV of Object.keys(editionLogins)) {
    const { unmount } = await open(ENV);
    unmount();
    const review = await open(ENV, { isReviewVersion: true, isNewLoginPage: true });
    expect(screen.getByTestId('password'), ENV).toBeTruthy();
    review.unmount();
  }
});

it.each(['korval', 'Tuvessa', 'KregerBrunei', 'KregerIndo', 'PlahuMining'])(
  'where nobody signs in with a password, %s has its other ways in',
  async (ENV) => {
    const allowLogin = vi.spyOn(AppHelper, 'allowLogin').mockReturnValue(false);
    await open(ENV);
    expect(screen.queryByTestId('password') ?? screen.queryByTestId('partnerForm')).toBeNull();
    allowLogin.mockRestore();
  },
);

it.each([
  ['korval', 'isSpecific'],
  ['korval', 'isSwitchFromWhiteLabelApp'],
  ['Tuvessa', 'isSpecific'],
  ['Bresond', 'isSpecific'],
  ['Hafirt', 'isSpecific'],
  ['PlahuMining', 'isSpecific'],
] as const)(
  'where nothing else signs anybody in, %s (%s) lets people in with a password all the same',
  async (ENV, kind) => {
    vi.spyOn(AppHelper, 'allowLogin').mockReturnValue(false);
    vi.spyOn(AppHelper, kind).mockReturnValue(true);
    vi.spyOn(googleAccounts, 'isAvailable', 'get').mockReturnValue(false);
    await open(ENV);
    if (ENV === 'Hafirt') fireEvent.click(screen.getByTestId('applicant-login'));
    expect(screen.getByTestId('password')).toBeTruthy();
    vi.restoreAllMocks();
  },
);

it('within a host app, which signs people in itself, nobody is asked for a password', async () => {
  vi.spyOn(AppHelper, 'allowLogin').mockReturnValue(false);
  vi.spyOn(AppHelper, 'isInAppIntegration').mockReturnValue(true);
  // This edition's page always has a button for the language.
  await open('Tuvessa');
  expect(screen.queryByTestId('password')).toBeNull();
  vi.restoreAllMocks();
});

it.each([
  ['neitasbroking', 0, []],
  ['FutheisPlatous', 0, ['https://a.test']],
  ['KregerBruneiUat', 0, [expect.stringContaining('SSO/saml/init/86')]],
  ['Brouwon', 1, [expect.stringContaining('SSO/saml/init/114')]],
])('%s opens the sheet on its own page', async (ENV, index, page) => {
  await open(ENV);
  await act(async () => fireEvent.click(screen.getAllByTestId('sign-on')[index]));
  expect(changeOTPUrl.mock.calls.flat()).toEqual(page);
  expect(sheet.open).toHaveBeenCalledTimes(1);
});

it('reads a mobile number in any digits, and copied with blanks', async () => {
  const onUserNameChange = vi.fn();
  await open('Bresond', { onUserNameChange });
  fireEvent.change(screen.getByTestId('username'), { target: { value: '١٥٥ ٥٠١ 0109' } });
  expect(onUserNameChange).toHaveBeenLastCalledWith('1555010109');
});

it('signs in with a Microsoft account where these are enabled', async () => {
  const signInWithMsal = vi.fn(async () => undefined);
  await open('KregerSingapore', { msalEnabled: true, signInWithMsal });
  await act(async () => fireEvent.click(screen.getByTestId('sign-on')));
  expect([signInWithMsal.mock.calls.length, sheet.open.mock.calls.length]).toEqual([1, 0]);
});

it('shows the choice of roles again when a sign-on page has finished', async () => {
  await open('KregerIndo');
  fireEvent.click(screen.getByTestId('partnerSignOn'));
  await act(async () => fireEvent.click(screen.getAllByTestId('sign-on')[1]));
  expect(changeOTPUrl).toHaveBeenCalledWith(
    expect.stringContaining('kregerotp.html?origin=KREGERIndonesiaPD&type=PD'),
  );
  act(() => callBackRef.current?.redirect?.());
  expect(screen.getByTestId('partnerForm')).toBeTruthy();
});

it.each([
  ['finds the user', { userName: 'mila' }, null, 1, undefined],
  ['stays silent when it is closed', null, { code: GoogleSignInCode.CANCELLED }, 0, undefined],
  ['says that nobody has this account', null, null, 0, 'Something went wrong'],
])('signing in with Google %s', async (_, user, failure, signIns, title) => {
  const signIn = vi.spyOn(googleAccounts, 'signIn');
  if (failure) signIn.mockRejectedValue(failure);
  else signIn.mockResolvedValue({ email: 'mila@nordwind.example' });
  vi.spyOn(directory, 'getUserByEmail').mockResolvedValue(user);
  const alert = vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  const onGoogleAuth = vi.fn(async () => undefined);
  await open('PlahuMining', { onGoogleAuth });
  await act(async () => fireEvent.click(screen.getByTestId('google-sign-in')));
  expect(onGoogleAuth).toHaveBeenCalledTimes(signIns);
  expect(alert.mock.calls[0]?.[0].title).toBe(title);
});
