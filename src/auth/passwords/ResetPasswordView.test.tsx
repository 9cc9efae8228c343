import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { provideNotices } from '../../core/notices';
import { httpClient } from '../../core/requests/httpClient';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { configureStore } from '../../shell/store/configureStore';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import * as discovery from '../getAuthUrl';
import * as contexts from '../handleAuthenticationFlow';
import * as completion from '../onAuthenticationComplete';
import { linkErrorText, resetErrorText } from './passwordErrors';
import { ResetPasswordView } from './ResetPasswordView';
import { ResetPasswordAPIHandler, TwoFactorAuthenticationApiHelper } from './requests';

const post = vi.hoisted(() => vi.fn());
vi.mock('./requests', async (load) => {
  const real = await load<typeof import('./requests')>();
  return { ...real, ResetPasswordAPIHandler: { ...real.ResetPasswordAPIHandler, postAPICall: post } };
});

const PASSWORD = ' New-1234';
const REFERENCE = 'a%2Bb';
const session = { accessToken: 'token' };
const onCancel = vi.fn();
const triggerLogin = vi.fn();
const complete = vi.fn();
const showSnackbar = vi.fn();

beforeEach(() => {
  for (const spy of [post, onCancel, triggerLogin, complete, showSnackbar]) spy.mockReset();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  vi.spyOn(discovery, 'getAuthUrl').mockResolvedValue({ response: {}, token: '' });
  vi.spyOn(contexts, 'updateUserContextInformation').mockResolvedValue({ authResponse: '', token: '' });
  vi.spyOn(completion, 'onAuthenticationComplete').mockImplementation(complete);
  vi.spyOn(TwoFactorAuthenticationApiHelper, 'finalizeAuthentication').mockResolvedValue(session as any);
});

const open = (road: object) =>
  act(async () => {
    render(
      <Provider store={configureStore()}>
        <ResetPasswordView
          authRef={REFERENCE}
          isPasswordReset
          canLoginAfterReset={false}
          intermediateAccessToken="step"
          passwordRegex=""
          navigation={fakeNavigation()}
          onCancel={onCancel}
          triggerLogin={triggerLogin}
          {...road}
        />
      </Provider>,
    );
  });

async function submit(password = PASSWORD, repeated = 'New-1234') {
  fireEvent.change(screen.getByTestId('new-password'), { target: { value: password } });
  fireEvent.change(screen.getByTestId('confirm-password'), { target: { value: repeated } });
  await act(async () => fireEvent.keyDown(screen.getByTestId('confirm-password'), { key: 'Enter' }));
}

const linkIsGood = { isValid: true, errorResponse: null };
const reset = ['api/account/resetPassword', { userInfo: 'a+b', password: PASSWORD }];

it.each([
  {
    road: 'welcome link',
    props: { isPasswordReset: false, isUrlReset: true },
    check: ['api/account/validateWelcomeEmailLink', { authRef: REFERENCE }],
    reply: { authResult: true, authenticatedUser: { userName: 'noor' } },
    sent: [
      'api/account/resetPasswordfortheFirstTime',
      { authRef: REFERENCE, newPassword: PASSWORD, uniqueID: expect.any(Number) },
    ],
    signedIn: [['noor', PASSWORD]],
  },
  { road: 'reset link', props: { isUrlReset: true }, notices: 1 },
  { road: 'password demanded at sign-in', props: { canLoginAfterReset: true }, left: 0, completed: 1 },
  {
    road: 'forgotten credentials',
    props: { canLoginAfterReset: true, isForgotCredentials: true },
    notices: 1,
  },
])(
  'opens the right step after this way to a new password: $road',
  async ({ props, check, reply, sent, signedIn, ...outcome }) => {
    post.mockResolvedValueOnce(linkIsGood).mockResolvedValueOnce(reply ?? true);
    await open(props);
    expect(post).toHaveBeenCalledWith(
      ...(check ?? ['api/account/validatePasswordResetLink', { stringParameter: 'a+b' }]),
    );
    expect(onCancel).not.toHaveBeenCalled();
    await submit();
    expect(post).toHaveBeenLastCalledWith(...(sent ?? reset));
    expect(onCancel).toHaveBeenCalledTimes(outcome.left ?? 1);
    expect(triggerLogin.mock.calls).toEqual(signedIn ?? []);
    expect(showSnackbar).toHaveBeenCalledTimes(outcome.notices ?? 0);
    expect(complete).toHaveBeenCalledTimes(outcome.completed ?? 0);
    const isMarked = await StorageHelper.getItemOrNull(StorageHelper.keys.keyPasswordResetSuccess);
    expect(isMarked).toBe('isUrlReset' in props ? REFERENCE : null);
  },
);

it.each([
  ['refused', true, { errorResponse: 'This link has expired.' }, 1],
  ['answered without a verdict', true, {}, 1],
  ['a welcome link that is no longer good', false, { isValid: false }, 0],
])(
  'goes back to the login form after this check of the link: %s',
  async (_, isPasswordReset, reply, alerts) => {
    post.mockResolvedValueOnce(reply);
    await open({ isPasswordReset, isUrlReset: true });
    expect(onCancel).toHaveBeenCalledTimes(1);
    expect(AppAlert.show).toHaveBeenCalledTimes(alerts);
  },
);

it('still sets the password when its link could not be checked', async () => {
  post.mockRejectedValueOnce({ status: 503, statusText: '', responseText: '' }).mockResolvedValueOnce(true);
  await open({ isUrlReset: true });
  expect(onCancel).not.toHaveBeenCalled();
  await submit();
  expect(post).toHaveBeenLastCalledWith(...reset);
});

it('looks for the servers again when there was no network as the link was opened', async () => {
  vi.mocked(discovery.getAuthUrl).mockRejectedValueOnce(new Error('no network'));
  post.mockResolvedValueOnce(true);
  await open({ isUrlReset: true });
  expect(post).not.toHaveBeenCalled();
  await submit();
  expect(discovery.getAuthUrl).toHaveBeenCalledTimes(2);
  expect(post.mock.calls).toEqual([reset]);
});

it.each([
  ['gone back', true, 'https://mine.test/'],
  ['waited', false, 'https://of-link.test/'],
])('once somebody has %s, the app talks to the right server', async (_, hasLeft, server) => {
  vi.mocked(discovery.getAuthUrl).mockRestore();
  AppHelper.setApiUrl({ apiUrl: 'https://mine.test/' });
  let answer = (_: unknown) => {};
  vi.spyOn(httpClient, 'postJson').mockReturnValue(new Promise<any>((resolve) => (answer = resolve)));
  post.mockResolvedValueOnce(linkIsGood);
  await open({ isUrlReset: true });
  if (hasLeft) fireEvent.click(screen.getByTestId('new-password-back'));
  const servers = { isAuthenticated: true, apiUrl: 'https://of-link.test/' };
  await act(async () => answer({ ok: true, headers: new Headers(), json: () => servers }));
  await vi.waitFor(() => expect(AppHelper.getServerUrl()).toBe(server));
  expect(post).toHaveBeenCalledTimes(hasLeft ? 0 : 1);
});

it('says that a link is of no use when no server knows it', async () => {
  vi.mocked(discovery.getAuthUrl)
    .mockRejectedValueOnce({ failureCode: 1 })
    .mockRejectedValueOnce({ failureCode: 1 });
  await open({ isUrlReset: true });
  await submit();
  const message = expect.stringContaining('ask for a new link');
  expect(AppAlert.show).toHaveBeenCalledWith(expect.objectContaining({ message }));
});

it('keeps what was typed after a refusal, and can try again', async () => {
  post.mockResolvedValueOnce(linkIsGood).mockRejectedValueOnce({
    status: 400,
    statusText: '',
    responseText: '{"errorCode":"","message":"Too short."}',
  });
  await open({ canLoginAfterReset: true });
  await submit('one', 'two');
  expect(post).toHaveBeenCalledTimes(1);
  await submit('one', 'one');
  expect(AppAlert.show).toHaveBeenCalledWith(expect.objectContaining({ message: 'Too short.' }));
  const field = screen.getByTestId('new-password') as HTMLInputElement;
  expect([field.value, field.readOnly]).toEqual(['one', false]);
});

const welcome = { isPasswordReset: false, isUrlReset: true };
const saved = { authResult: true, authenticatedUser: { userName: 'noor' } };

it.each([
  ['a demanded password', { canLoginAfterReset: true }, true, '', 1],
  ['a welcome link', welcome, saved, '', 1],
  ['a reset link', { isUrlReset: true }, true, '', 1],
  ['a demanded password, and somebody else is in', { canLoginAfterReset: true }, true, 'theirs', 0],
])('lets nobody in who has gone back while it was saved: %s', async (_, props, reply, token, notices) => {
  let answer = (_: unknown) => {};
  post.mockResolvedValueOnce(linkIsGood).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await open(props);
  await submit();
  fireEvent.click(screen.getByTestId('new-password-back'));
  AppHelper.storeUserToken(token);
  await act(async () => answer(reply));
  expect(complete).not.toHaveBeenCalled();
  expect(triggerLogin).not.toHaveBeenCalled();
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(showSnackbar).toHaveBeenCalledTimes(notices);
  AppHelper.forgetUserToken();
});

it('offers no way back once the session begins, and goes back itself if that fails', async () => {
  post.mockResolvedValueOnce(linkIsGood).mockResolvedValueOnce(true);
  let fail = () => {};
  complete.mockReturnValue(new Promise((_, reject) => (fail = reject)));
  await open({ canLoginAfterReset: true });
  await submit();
  expect(complete).toHaveBeenCalledTimes(1);
  expect(screen.queryByTestId('new-password-back')).toBeNull();
  expect(onCancel).not.toHaveBeenCalled();
  await act(async () => fail());
  expect(onCancel).toHaveBeenCalledTimes(1);
});

const lost = { status: 0, statusText: '', responseText: '' };
const used = { status: 400, statusText: '', responseText: '{"errorCode":"KOR_PasswordReset_001"}' };

it.each([
  ['reply to a reset', { isUrlReset: true }, () => post.mockRejectedValueOnce(lost)],
  ['reply to a welcome', welcome, () => post.mockRejectedValueOnce(lost)],
  [
    'session',
    { canLoginAfterReset: true },
    () => {
      post.mockResolvedValueOnce(true);
      vi.mocked(TwoFactorAuthenticationApiHelper.finalizeAuthentication).mockRejectedValueOnce(lost);
    },
  ],
])(
  'says that the new password may hold when the %s got lost and the link is used up',
  async (_, props, lose) => {
    post.mockResolvedValueOnce(linkIsGood);
    lose();
    post.mockRejectedValueOnce(used);
    await open(props);
    await submit();
    await submit();
    expect(AppAlert.show).toHaveBeenLastCalledWith(
      expect.objectContaining({ message: expect.stringContaining('sign in with it first') }),
    );
  },
);

it('ignores a late answer that calls the link expired after the new password has used it up', async () => {
  let judge = (_: unknown) => {};
  post.mockReturnValueOnce(new Promise((resolve) => (judge = resolve))).mockRejectedValueOnce(lost);
  await open({ canLoginAfterReset: true });
  await submit();
  await act(async () => judge({ errorResponse: 'This link has expired.' }));
  expect(onCancel).not.toHaveBeenCalled();
});

const BROKEN = 'Something went wrong on our side. Please try again.';
const OTHER = 'Something went wrong. Please try again.';
const LINK = 'Your password couldn’t be reset. Please ask for a new link and try again.';

it.each([
  ['{"errorCode":"KOR_PasswordReset_001"}', LINK, LINK],
  ['{"errorCode":"X","message":"No"}', OTHER, OTHER],
  ['{"errorCode":"","message":"No"}', BROKEN, 'No'],
  ['{"message":"No"}', BROKEN, OTHER],
  [
    '{"responseText":"{\\"message\\":\\"Link Expired\\"}"}',
    'This link has expired. Please ask for a new one.',
    'Link Expired',
  ],
  ['<html>', BROKEN, BROKEN],
])('explains the failure %s after the check of a link and after a reset', (responseText, ofLink, ofReset) => {
  const failure = { status: 400, statusText: '', responseText };
  expect([linkErrorText(failure), resetErrorText(failure)]).toEqual([ofLink, ofReset]);
});

it('knows the server’s words about a link exactly', () => {
  expect(ResetPasswordAPIHandler.getWelcomeEmailErrorMessage('Invalid Link')).toContain('isn’t valid');
  expect(ResetPasswordAPIHandler.getWelcomeEmailErrorMessage('invalid link')).toBe(BROKEN);
});
