import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { textToBase64 } from '../../core/lib/base64';
import type { AlertButton } from '../../core/notices';
import { session } from '../../core/session/session';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { keepThemeColor } from '../../core/theme/keepThemeColor';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { AppActionTypes, LoginViewStates } from '../../shell/store/actionTypes';
import { configureStore } from '../../shell/store/configureStore';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { dialogs } from '../../ui/dialogs/dialogs';
import { frontScreen } from '../../ui/frontScreen';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { onGoogleAuth } from './accountSignIn';
import { followedLinks } from './followedLinks';
import { handleSSO } from './loginLinks';
import { createLoginScreen } from './loginScreen';
import { getLogoConfig } from './organizationFlow';
import { doSSO } from './screenSignIn';
import { handleOpenURL, listen } from './startLogin';

vi.mock('./screenSignIn');
vi.mock('../../core/theme/keepThemeColor', () => ({ keepThemeColor: vi.fn(async () => false) }));

const server = fakeServer();
beforeEach(() => {
  vi.mocked(doSSO).mockClear();
});

const openLogin = (given: { params?: object; launchToken?: string } = {}) =>
  createLoginScreen({
    navigation: fakeNavigation(),
    store: configureStore(),
    params: {},
    launchToken: '',
    ...given,
  });

const answerWith = (answer: string) =>
  server.showAlert.mockImplementation(({ buttons }) =>
    buttons.find(({ text }: AlertButton) => text === answer).onPress(),
  );

const APP_LINK = 'korval://auth/abc';
const WEB_LINK = 'https://learn.example/auth/abc/';

it.each([
  { url: APP_LINK, isKept: true, answer: 'No', questions: 1, signIns: 0 },
  { url: WEB_LINK, isKept: true, answer: 'No', questions: 1, signIns: 0 },
  { url: WEB_LINK, isKept: true, answer: 'Yes', questions: 1, signIns: 1 },
  { url: APP_LINK, isKept: false, answer: 'No', questions: 0, signIns: 1 },
  { url: APP_LINK, isKept: true, answer: 'No', launchToken: APP_LINK, questions: 0, signIns: 1 },
])(
  'the link $url asks $questions times and signs in $signIns times (somebody is signed in: $isKept, answer: $answer)',
  async (row) => {
    const { url, isKept, answer, launchToken = '', questions, signIns } = row;
    if (isKept) await StorageHelper.setItem(StorageHelper.keys.keyRefreshToken, 'kept');
    answerWith(answer);
    const screen = openLogin({ launchToken });
    const isSettled = await handleSSO(screen, { url });
    expect([isSettled, server.showAlert.mock.calls.length, vi.mocked(doSSO).mock.calls.length]).toEqual([
      signIns === 1,
      questions,
      signIns,
    ]);
    // A declined link is forgotten, or the next sign-in would follow it.
    if (!isSettled) expect(screen.authUrl).toBeNull();
  },
);

const { NORMAL, RESET_PASSWORD, GUEST_LOGIN } = LoginViewStates;
const GUEST_LINK = 'livesession/5/eyJhIjoxfQ==';

it.each([
  { link: '#!/welcome/W1', isKept: true, answer: 'No', questions: 1, state: NORMAL },
  { link: '#!/welcome/W1', isKept: true, answer: 'Yes', questions: 1, state: RESET_PASSWORD },
  { link: '#!/welcome/W1', isKept: false, answer: 'No', questions: 0, state: RESET_PASSWORD },
  { link: '?#!/passwordreset#!/welcome/W1', isKept: true, answer: 'No', questions: 1, state: NORMAL },
  { link: '#!/passwordreset/R1', isKept: true, answer: 'No', questions: 0, state: RESET_PASSWORD },
  { link: GUEST_LINK, isKept: true, answer: 'No', questions: 1, state: NORMAL },
  { link: GUEST_LINK, isKept: true, answer: 'Yes', questions: 1, state: GUEST_LOGIN },
  { link: GUEST_LINK, isKept: true, userStatus: 4, answer: 'No', questions: 0, state: GUEST_LOGIN },
])(
  'the form of $link opens after $questions questions (somebody is signed in: $isKept, answer: $answer)',
  async ({ link, isKept, userStatus = 1, answer, questions, state }) => {
    const { keyRefreshToken, keyAuthResponse } = StorageHelper.keys;
    if (isKept) await StorageHelper.setItem(keyRefreshToken, 'kept');
    await StorageHelper.setItem(keyAuthResponse, JSON.stringify({ authenticatedUser: { userStatus } }));
    answerWith(answer);
    const screen = openLogin();
    const isSettled = await handleSSO(screen, { url: `https://learn.example/${link}` });
    expect([server.showAlert.mock.calls.length, screen.login.loginViewState]).toEqual([questions, state]);
    expect([isSettled, screen.authUrl !== null]).toEqual(state === NORMAL ? [false, false] : [true, true]);
  },
);

it.each([
  ['opens it in', 'Nordwind', 'https://learn.example/l/module/join/livesession/5'],
  ['of another organisation opens nothing in', 'Aurora', null],
])('a guest’s link to a class %s the account of who keeps theirs', async (_, clientIdentifier, authUrl) => {
  const { keyRefreshToken, keySessionOwner } = StorageHelper.keys;
  await StorageHelper.setItem(keyRefreshToken, 'kept');
  await StorageHelper.setItem(keySessionOwner, { dbPointer: 'Nordwind' });
  answerWith('No');
  const screen = openLogin();
  const token = textToBase64(JSON.stringify({ clientIdentifier }));
  const url = `https://learn.example/l/module/join/livesession/5/${token}`;
  expect(await handleSSO(screen, { url })).toBe(false);
  expect(screen.authUrl).toBe(authUrl);
});

it('asks before a link signs in to another account where the present sign-in is only in memory', async () => {
  answerWith('No');
  const screen = openLogin({ params: { refreshToken: 'in memory' } });
  expect(await handleSSO(screen, { url: WEB_LINK })).toBe(false);
  expect(doSSO).not.toHaveBeenCalled();
});

it.each([
  { isKept: true, answer: 'No', questions: 1, isOpened: false },
  { isKept: true, answer: 'Yes', questions: 1, isOpened: true },
  { isKept: false, answer: 'No', questions: 0, isOpened: true },
  { isKept: true, isOfHostApp: true, answer: 'No', questions: 0, isOpened: true },
])(
  'a link opens a sign-on page after $questions questions: $isOpened (somebody is signed in: $isKept, answer: $answer)',
  async ({ isKept, isOfHostApp, answer, questions, isOpened }) => {
    const url = 'https://sso.example/auth/once';
    buildSettings.WEB_LOGIN_ORIGINS = 'https://sso.example/';
    if (isKept) await StorageHelper.setItem(StorageHelper.keys.keyRefreshToken, 'kept');
    answerWith(answer);
    const screen = openLogin({ launchToken: isOfHostApp ? url : '' });
    expect(await handleSSO(screen, { url })).toBe(isOpened);
    expect(server.showAlert).toHaveBeenCalledTimes(questions);
    expect(screen.fields.get().otpUrl).toBe(isOpened ? url : '');
    screen.close();
    buildSettings.WEB_LOGIN_ORIGINS = '';
  },
);

it('a link leaves the alerts of the login screen behind', async () => {
  const screen = openLogin();
  frontScreen.set('login');
  AppAlert.show({ title: 'Wrong password', isLastWord: true });
  await handleOpenURL(screen, APP_LINK);
  expect(dialogs.hasLastWord()).toBe(true);
  frontScreen.set('home');
  expect(dialogs.hasLastWord()).toBe(false);
});

it('asks before the same link signs in again, and never stores its token', async () => {
  vi.mocked(doSSO).mockImplementation(async () => session.storeUserToken('session'));
  const follow = async (answer: string, params = {}) => {
    server.showAlert.mockClear();
    answerWith(answer);
    vi.mocked(doSSO).mockClear();
    const screen = openLogin({ params });
    await handleSSO(screen, { url: APP_LINK });
    session.forgetUserToken();
    return [server.showAlert.mock.calls.length, vi.mocked(doSSO).mock.calls.length];
  };
  expect(await follow('No')).toEqual([0, 1]);
  expect(await follow('No')).toEqual([1, 0]);
  expect(await follow('Yes')).toEqual([1, 1]);
  expect(await follow('No', { isLinkPressed: true })).toEqual([0, 1]);
  const kept = await StorageHelper.getItemOrNull(StorageHelper.keys.keyFollowedLinks);
  expect(JSON.stringify(kept)).not.toContain('abc');
});

it('asks nothing about the link that opened the present session, and signs that person in again', async () => {
  const { keyRefreshToken, keySessionOwner } = StorageHelper.keys;
  const follow = async (url: string) => {
    const store = configureStore();
    vi.mocked(doSSO).mockImplementation(async (_, token, extra) => {
      session.storeUserToken('session');
      await StorageHelper.setItem(keyRefreshToken, 'kept');
      if (extra?.isLinkToken) await followedLinks.setOwners(token);
      store.dispatch({
        type: AppActionTypes.LOGIN_SET_AUTH_USER,
        data: { authenticatedUser: {}, isAuthenticated: true },
      });
    });
    server.showAlert.mockClear();
    server.showAlert.mockImplementation(({ buttons }) => buttons[0].onPress());
    vi.mocked(doSSO).mockClear();
    const screen = createLoginScreen({
      navigation: fakeNavigation(),
      params: {},
      store,
      launchToken: '',
    });
    await handleSSO(screen, { url });
    session.forgetUserToken();
    const signIns = vi.mocked(doSSO).mock.calls.map(([, token, extra]) => extra?.refreshToken ?? token);
    return [server.showAlert.mock.calls.length, ...signIns];
  };
  expect(await follow(WEB_LINK)).toEqual([0, 'abc']);
  expect(await follow(WEB_LINK)).toEqual([0, 'kept']);
  expect(await follow('korval://auth/other')).toEqual([1]);
  // Somebody else has signed in since.
  await StorageHelper.setItem(keySessionOwner, { userName: 'rosa' });
  expect(await follow(WEB_LINK)).toEqual([1]);
});

it.each([APP_LINK, WEB_LINK])(
  'after a sign-in with a Google account by %s, the link before it is followed, also at a second try',
  async (mobileUrl) => {
    // Somebody's session has run out on this device. Whoever has just chosen an account is not asked about that.
    await StorageHelper.setItem(StorageHelper.keys.keyRefreshToken, 'kept');
    answerWith('No');
    server.answer('getAuthenticatedUrlForUser', { mobileUrl });
    const screen = openLogin();
    vi.mocked(doSSO).mockResolvedValue();
    await handleSSO(screen, { url: 'https://learn.example/journey/831' });
    server.showAlert.mockClear();
    await onGoogleAuth(screen, 'mila');
    await onGoogleAuth(screen, 'mila');
    expect(vi.mocked(doSSO).mock.calls.map(([, token, extra]) => [token, extra?.journeyId])).toEqual([
      ['abc', '831'],
      ['abc', '831'],
    ]);
  },
);

it.each([APP_LINK, WEB_LINK])(
  'when a sign-on page in the browser returns by %s, the link before it is followed',
  async (url) => {
    vi.mocked(doSSO).mockResolvedValue();
    const screen = openLogin();
    await handleSSO(screen, { url: 'https://learn.example/journey/831' });
    await handleSSO(screen, { url });
    expect(vi.mocked(doSSO).mock.lastCall?.[2]).toMatchObject({ journeyId: '831' });
    const next = 'korval://auth/other/journey/5';
    await handleSSO(screen, { url: next });
    expect(screen.authUrl).toBe(next);
  },
);

it('keeps the link to follow when Microsoft’s sign-in page returns to the app', async () => {
  const subscribe = vi.spyOn(links, 'subscribe').mockReturnValue(() => {});
  const screen = openLogin();
  const end = listen(screen);
  const open = (url: string) => {
    for (const [hear] of subscribe.mock.calls) hear(url);
  };
  open('korval://journey/831');
  await vi.waitFor(() => expect(screen.authUrl).toBe('korval://journey/831'));
  open('msauth://app.korval/hash%3D?code=C&state=S');
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(screen.authUrl).toBe('korval://journey/831');
  end();
  subscribe.mockRestore();
});

it('follows a link once that arrives twice, and again after a failure', async () => {
  const screen = openLogin();
  let fail = () => {};
  vi.mocked(doSSO).mockResolvedValue();
  vi.mocked(doSSO).mockImplementationOnce(() => {
    screen.updateState({ loginViewState: LoginViewStates.SIGNING_IN });
    return new Promise((resolve) => (fail = resolve));
  });
  const first = handleSSO(screen, { url: APP_LINK });
  await vi.waitFor(() => expect(doSSO).toHaveBeenCalledTimes(1));
  expect(await handleSSO(screen, { url: APP_LINK })).toBe(true);
  expect(doSSO).toHaveBeenCalledTimes(1);
  screen.updateState({ loginViewState: LoginViewStates.NORMAL });
  fail();
  await first;
  await handleSSO(screen, { url: APP_LINK });
  expect(doSSO).toHaveBeenCalledTimes(2);
});

it.each(['before', 'after'])('shows a visitor’s form that opens %s an organisation’s page', async (order) => {
  server.answer('realmdiscovery', { clientIdentifier: 'Nordwind' });
  const screen = openLogin();
  const steps = [
    () => handleSSO(screen, { url: 'https://learn.example/livesession/42/eyJhIjoxfQ==' }),
    () => getLogoConfig(screen, 'learn.nordwind.example'),
  ];
  for (const step of order === 'before' ? steps : steps.reverse()) await step();
  const { clientViewData, redirectToClientView } = screen.fields.get();
  expect([clientViewData?.clientIdentifier, redirectToClientView]).toEqual(['Nordwind', false]);
  screen.close();
});

it.each(['korval://journey/831', 'https://learn.example/journey/831'])(
  'an organisation’s page that is open follows %s after signing in',
  async (url) => {
    server.answer('realmdiscovery', { clientIdentifier: 'Nordwind' });
    const screen = openLogin();
    await getLogoConfig(screen, 'learn.nordwind.example');
    await handleSSO(screen, { url });
    expect(screen.fields.get().clientViewData?.authUrl).toBe(url);
    screen.close();
  },
);

it.each([
  ['when a sign-in has failed', LoginViewStates.LOGIN_ERROR, 1],
  ['but not for a visitor, whose link would open its form again', LoginViewStates.GUEST_LOGIN, 0],
])('restarts for an organisation’s new colour %s', async (_, loginViewState, times) => {
  server.answer('realmdiscovery', { themeColor: '#6B3FA0' });
  vi.mocked(keepThemeColor).mockResolvedValueOnce(true);
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  const screen = openLogin();
  vi.useFakeTimers();
  await getLogoConfig(screen, 'learn.nordwind.example');
  screen.updateState({ loginViewState: LoginViewStates.SIGNING_IN });
  vi.advanceTimersByTime(5000);
  expect(restart).not.toHaveBeenCalled();
  screen.updateState({ loginViewState });
  vi.advanceTimersByTime(5000);
  screen.updateState({ loginViewState: LoginViewStates.NORMAL });
  vi.advanceTimersByTime(5000);
  expect(restart).toHaveBeenCalledTimes(times);
  vi.useRealTimers();
});

it('shows the organisation’s page in its old colour to a visitor who has an account', async () => {
  server.answer('realmdiscovery', { clientIdentifier: 'Nordwind', themeColor: '#6B3FA0' });
  vi.mocked(keepThemeColor).mockResolvedValueOnce(true);
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockReset();
  const screen = openLogin();
  await handleSSO(screen, { url: `https://learn.example/${GUEST_LINK}` });
  vi.useFakeTimers();
  await getLogoConfig(screen, 'learn.nordwind.example');
  screen.updateState({ loginViewState: NORMAL, isGuestLogin: true });
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  expect(restart).not.toHaveBeenCalled();
  expect(screen.fields.get()).toMatchObject({ showLoader: false, enableClientView: true });
});

it.each([
  ['that the service has forgotten can be left', true, 400, 1],
  ['stays while the service is away', true, 503, 0],
  ['stays while a proxy answers for the service', true, 200, 0],
  ['needs no way out of the app’s own edition', false, 400, 0],
])('an organisation %s', async (_, isSwitched, status, times) => {
  server.refuse('realmdiscovery', status, '<html>');
  await AppSwitchDataHelper.setAppSwitchStatus(isSwitched);
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockReset();
  const show = vi.spyOn(AppAlert, 'show').mockReturnValue();
  const screen = openLogin();
  await getLogoConfig(screen, 'academy.aurora.example');
  expect(show).toHaveBeenCalledOnce();
  const [{ negativeText, onNegative }] = show.mock.calls[0];
  expect(negativeText).toBe(times ? 'Find your organization' : undefined);
  onNegative?.();
  await vi.waitFor(() => expect(restart).toHaveBeenCalledTimes(times));
  show.mockRestore();
});
