import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { type BackEnd, startBackEnd } from '../../../test/startBackEnd';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { textToBase64 } from '../../core/lib/base64';
import { GeoFencingHelper } from '../../core/location/GeoFencingHelper';
import { provideNotices } from '../../core/notices';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { installUserClasses } from '../../models/user/userClasses';
import { buildSettings } from '../../platform/buildSettings';
import { deviceInfo } from '../../platform/device';
import { network } from '../../platform/network';
import { push } from '../../platform/push';
import { retryAfterAbsence } from '../../platform/retryAfterAbsence';
import { updates } from '../../platform/updates';
import { ScreenPropertiesContext } from '../../shell/navigation/ScreenPropertiesContext';
import { logOutFromApp } from '../../shell/session/logOutFromApp';
import { updateState } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { configureStore } from '../../shell/store/configureStore';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { authenticateUser } from '../authenticateUser';
import { inTurn } from '../inTurn';
import type { EditionLoginProps } from '../types';
// The rare forms load when they are first shown, which takes a long time on a busy machine.
import './loginParts';
import { LoginView } from './LoginView';

// A real restart would come only after the end of the test.
vi.mock('../../platform/restart', () => ({ restart: vi.fn() }));
vi.mock('../../platform/retryAfterAbsence', () => ({ retryAfterAbsence: vi.fn() }));
// The real forms have tests of their own; this one stands in for all of them.
vi.mock('../editions/EditionLoginView', () => ({
  EditionLoginView: ({ loginDetails, ...props }: EditionLoginProps) =>
    loginDetails.isAutoLogin ? null : (
      <>
        <input
          aria-label="name"
          value={props.username ?? ''}
          onChange={({ target }) => props.onUserNameChange(target.value)}
        />
        <input
          aria-label="password"
          value={props.password ?? ''}
          onChange={({ target }) => props.onPasswordChange(target.value)}
        />
        <button
          type="button"
          disabled={loginDetails.loginViewState === LoginViewStates.SIGNING_IN}
          onClick={() => props.preAuthenticationProcess()}
        >
          Sign in
        </button>
      </>
    ),
}));

vi.mock('../forms/CookieConsentSheet', () => ({
  CookieConsentSheet: (
    props: Record<'onAccept' | 'onReject', () => void> & { cookieConsentDomainId?: string },
  ) => (
    <>
      <p>Cookies of {props.cookieConsentDomainId}</p>
      <button type="button" onClick={props.onAccept}>
        Accept cookies
      </button>
      <button type="button" onClick={props.onReject}>
        Decline cookies
      </button>
    </>
  ),
}));

const PASSWORD = 'Learn-1234';
let server: BackEnd;
beforeAll(async () => {
  installUserClasses();
  server = await startBackEnd();
  buildSettings.AUTH_SERVICE_URL = `${server.origin}/auth`;
  buildSettings.ASSET_STORE_URL = `${server.origin}/assets`;
  buildSettings.WEBURL = `${server.origin}/web/`;
});
afterAll(() => server.stop());

/** The settings of an ordinary edition. */
const ORDINARY = { ENV: 'korval', IN_APP_INTEGRATION: 'false', ALLOW_SSO: 'true', ALLOW_LOGIN: 'true' };

const said = vi.fn();
const navigation = fakeNavigation({ replace: vi.fn(), canGoBack: () => false });
beforeEach(async () => {
  AppHelper.forgetUserToken();
  said.mockClear();
  navigation.replace.mockClear();
  provideNotices({ showAlert: said, showSnackbar: said });
  Object.assign(buildSettings, ORDINARY, { SERVER: `${server.origin}/main/` });
  await server.reset();
});

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
function open(params?: object, { store = configureStore(), authToken = '' } = {}) {
  const { unmount } = render(
    <SafeAreaProvider initialMetrics={metrics}>
      <Provider store={store}>
        <ScreenPropertiesContext.Provider value={{ authToken, initialUrl: null }}>
          <LoginView navigation={navigation} route={{ key: 'login', name: 'LoginView', params }} />
        </ScreenPropertiesContext.Provider>
      </Provider>
    </SafeAreaProvider>,
  );
  return { store, unmount };
}

async function signOnToken(userName: string) {
  const body = JSON.stringify({ userName, password: PASSWORD, kind: 'platform' });
  return (await (await fetch(`${server.origin}/web/sign-on/token`, { method: 'POST', body })).json()).token;
}
const signIns = async () =>
  (await server.received('/main/api/account/:way')).filter(({ method }) => method === 'POST').length;

it('answers a press at once, says once what is wrong, keeps what was typed, and then follows links', async () => {
  const { store } = open();
  fireEvent.change(await screen.findByLabelText('name'), { target: { value: 'mila' } });
  fireEvent.change(screen.getByLabelText('password'), { target: { value: 'wrong' } });
  const button = screen.getByText('Sign in') as HTMLButtonElement;
  fireEvent.click(button);
  expect(button.disabled).toBe(true);
  await waitFor(() => expect(button.disabled).toBe(false));
  expect(said).toHaveBeenCalledTimes(1);
  expect(screen.getByLabelText('password')).toHaveProperty('value', 'wrong');

  fireEvent.click(button);
  await waitFor(() => expect(said).toHaveBeenCalledTimes(2));

  const url = 'https://learn.example/#!/passwordreset/abc';
  window.postMessage({ type: 'korval:link', url }, window.location.origin);
  await waitFor(() =>
    expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.RESET_PASSWORD),
  );
});

it('takes the notice of a failed sign-in away at once when another form opens', async () => {
  const { store } = open({ isAutoLogin: false });
  await screen.findByLabelText('name');
  const dismiss = vi.spyOn(Snackbar, 'dismiss');
  act(() => void store.dispatch(updateState({ loginViewState: LoginViewStates.FORGOT_PASSWORD })));
  expect(dismiss).toHaveBeenCalledOnce();
});

it('begins a session that can end for somebody who accepts cookies after a one-time code', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'elif', password: PASSWORD }, navigation));
  open({ loginViewState: LoginViewStates.COOKIE_CONSENT }, { store });
  fireEvent.click(await screen.findByText('Accept cookies'));
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
  const end = AppHelper.getSessionEnd();
  AppHelper.forgetUserToken();
  expect(end.aborted).toBe(true);
});

it('asks about cookies once, also when the answer comes before the screen has started', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'elif', password: PASSWORD }, navigation));
  const { release } = await server.hold('/assets/clientcontents/*');
  open({ loginViewState: LoginViewStates.COOKIE_CONSENT }, { store });
  fireEvent.click(await screen.findByText('Decline cookies'));
  await release();
  // The version appears once the screen has started.
  await waitFor(() => expect(screen.getByTestId('app-version').textContent).not.toBe(''));
  expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.NORMAL);
});

it('leaves nothing of somebody who declines cookies for the next person', async () => {
  const { keyAuthResponse, keyRefreshToken } = StorageHelper.keys;
  await StorageHelper.setItem(keyRefreshToken, 'of an earlier session');
  await StorageHelper.setItem(keyAuthResponse, '{}');
  const deleteToken = vi.spyOn(push, 'deleteToken').mockClear();
  const { store } = open({ isAutoLogin: false, loginViewState: LoginViewStates.NORMAL });
  fireEvent.change(await screen.findByLabelText('name'), { target: { value: 'elif' } });
  fireEvent.change(screen.getByLabelText('password'), { target: { value: PASSWORD } });
  fireEvent.click(screen.getByText('Sign in'));
  await waitFor(() =>
    expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.COOKIE_CONSENT),
  );
  const question = screen.getByText(/^Cookies of .+/).textContent;
  fireEvent.click(screen.getByText('Decline cookies'));
  await waitFor(() => expect(screen.getByLabelText('name')).toHaveProperty('value', ''));
  expect(screen.getByLabelText('password')).toHaveProperty('value', '');
  // The sheet is still sliding out.
  expect(screen.getByText(/^Cookies of/).textContent).toBe(question);
  await waitFor(() => expect(deleteToken).toHaveBeenCalledTimes(1));
  expect(await StorageHelper.getItemOrNull(keyRefreshToken)).toBeNull();
  // Without the stored answer, this would count as a logout.
  expect(await StorageHelper.getItemOrNull(keyAuthResponse)).not.toBeNull();
});

it.each([
  ['when somebody has logged out without a network', null, 1],
  ['but not when a session has run out', '{}', 0],
])('stops the notifications on a phone once the network is back, %s', async (_, answer, times) => {
  const { keyAuthResponse, keySessionOwner } = StorageHelper.keys;
  const { isBrowser, platform } = deviceInfo;
  Object.assign(deviceInfo, { isBrowser: false, platform: 'ios' });
  const deleteToken = vi.spyOn(push, 'deleteToken').mockClear().mockRejectedValueOnce(new Error('Too early'));
  const subscribe = vi.spyOn(network, 'subscribe').mockReturnValue(() => {});
  await StorageHelper.setItem(keySessionOwner, { userName: 'mila' });
  if (answer) await StorageHelper.setItem(keyAuthResponse, answer);
  open({ isLogOutFromApp: true });
  await screen.findByLabelText('name');
  const change = async (...states: boolean[]) => {
    for (const isConnected of states) subscribe.mock.lastCall?.[0]({ isConnected, type: '' });
    await act(() => inTurn(async () => {}));
  };
  await change(false);
  expect(deleteToken).not.toHaveBeenCalled();
  await change(true, true);
  expect(deleteToken).toHaveBeenCalledTimes(times);
  await change(false, true);
  await change(false, true);
  expect(deleteToken).toHaveBeenCalledTimes(2 * times);
  Object.assign(deviceInfo, { isBrowser, platform });
  vi.restoreAllMocks();
});

it('shows no form to somebody who is signed in and has followed a link', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  store.dispatch(updateState({ isAutoLogin: false }));
  const { arrival, release } = await server.hold('/assets/clientcontents/*');
  open(
    { ssoUrl: 'https://learn.example/journey/77', useLoginCredentials: true, isAutoLogin: true },
    { store },
  );
  await act(arrival);
  expect(screen.queryByLabelText('name')).toBeNull();
  await release();
  await waitFor(() => expect(navigation.replace).toHaveBeenCalled());
});

it('asks nobody for their organisation while it signs them in again', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  const isUnified = vi.spyOn(AppHelper, 'shouldDisplayUnifiedLogin').mockReturnValue(true);
  const { arrival, release } = await server.hold('/main/api/account/refreshToken', { status: 401 });
  open({ isAutoLogin: true }, { store });
  await act(arrival);
  const { authenticatingUser, identifyOrganization } = CurrentLanguage.Language.loginView;
  expect(screen.queryByText(identifyOrganization)).toBeNull();
  expect(screen.getByText(authenticatingUser)).toBeTruthy();
  await release();
  await screen.findByText(identifyOrganization);
  isUnified.mockRestore();
});

it('offers a new release only once it has signed in nobody by itself', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  const check = vi.spyOn(updates, 'check').mockResolvedValue({ label: 'v2', isMandatory: true });
  const { arrival, release } = await server.hold('/main/api/account/refreshToken', { status: 401 });
  open({ isAutoLogin: true }, { store });
  await act(arrival);
  expect(check).toHaveBeenCalled();
  expect(screen.queryByText('Update now')).toBeNull();
  await release();
  await screen.findByText('Update now');
  check.mockRestore();
});

it('offers a release whose download has failed no second time after a wrong password', async () => {
  const check = vi.spyOn(updates, 'check').mockResolvedValue({ label: 'v2', isMandatory: true });
  const download = vi.spyOn(updates, 'download').mockRejectedValue(new Error('no room'));
  open();
  fireEvent.click(await screen.findByText('Update now'));
  await waitFor(() => expect(screen.queryByText('Update now')).toBeNull());
  fireEvent.change(screen.getByLabelText('name'), { target: { value: 'mila' } });
  fireEvent.change(screen.getByLabelText('password'), { target: { value: 'wrong' } });
  said.mockClear();
  fireEvent.click(screen.getByText('Sign in'));
  await waitFor(() => expect(said).toHaveBeenCalled());
  expect(screen.queryByText('Update now')).toBeNull();
  check.mockRestore();
  download.mockRestore();
});

it.each([
  ['an app link', (token: string) => `korval://auth/${token}?from=mail`],
  ['a web link', (token: string) => `${server.origin}/web/auth/${token}/`],
])(
  'signs in once with the token of %s, and asks before it does so again after a logout',
  async (_, linkOf) => {
    const ssoUrl = linkOf(await signOnToken('mila'));
    const { unmount } = open({ ssoUrl });
    await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
    expect(await signIns()).toBe(1);
    unmount();
    await logOutFromApp();
    open({ ssoUrl });
    const title = CurrentLanguage.Language.loginView.alert.linkUsedTitle;
    await waitFor(() => expect(said).toHaveBeenCalledWith(expect.objectContaining({ title })));
    expect(await signIns()).toBe(1);
  },
);

it('follows another link when the server has ended the session that a first one opened', async () => {
  const { keySessionOwner } = StorageHelper.keys;
  const ssoUrl = `korval://auth/${await signOnToken('mila')}`;
  const { unmount } = open({ ssoUrl });
  await waitFor(async () =>
    expect(await StorageHelper.getItemOrNull(keySessionOwner)).toHaveProperty('link'),
  );
  unmount();
  navigation.replace.mockClear();
  await server.fail('/main/api/account/refreshToken', { status: 401 });
  open({ ssoUrl });
  await screen.findByLabelText('name');
  const url = `korval://auth/${await signOnToken('mila')}`;
  window.postMessage({ type: 'korval:link', url }, window.location.origin);
  await waitFor(() => expect(navigation.replace).toHaveBeenCalled());
});

it('signs in again, once, and follows a link that has no token', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  const before = await signIns();
  open(
    { ssoUrl: 'https://learn.example/journey/77', useLoginCredentials: true, isAutoLogin: true },
    { store },
  );
  await waitFor(() =>
    expect(JSON.stringify(navigation.replace.mock.lastCall ?? '')).toContain('"journeyId":"77"'),
  );
  expect((await signIns()) - before).toBe(1);
});

it('leads whoever declines a link home, also in an edition without a form', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  const allowLogin = vi.spyOn(AppHelper, 'allowLogin').mockReturnValue(false);
  said.mockImplementationOnce(({ buttons }) => buttons[0].onPress());
  open({ ssoUrl: `korval://auth/${await signOnToken('jonas')}` }, { store });
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('mila');
  allowLogin.mockRestore();
});

it.each([
  ['opens the app', undefined],
  ['has saved a language where nothing may be stored', { isAutoLogin: true }],
])('signs in whoever %s in an edition without a form', async (_, params) => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  // As after a session that the server has ended.
  store.dispatch(updateState({ isAutoLogin: false }));
  const { refreshToken } = AppHelper.getAppUser();
  const edition = vi.spyOn(AppHelper, 'isGaskel').mockReturnValue(true);
  const allowLogin = vi.spyOn(AppHelper, 'allowLogin').mockReturnValue(false);
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  if (params) await StorageHelper.deleteItem(StorageHelper.keys.keyRefreshToken);
  open(params && { ...params, refreshToken }, { store });
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
  expect(show).not.toHaveBeenCalled();
  edition.mockRestore();
  allowLogin.mockRestore();
});

it('opens what a link leads to where links sign nobody in', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  const allowSSO = vi.spyOn(AppHelper, 'allowSSO').mockReturnValue(false);
  const ssoUrl = `https://learn.example/auth/${await signOnToken('jonas')}/journey/77`;
  open({ ssoUrl }, { store });
  await waitFor(() =>
    expect(JSON.stringify(navigation.replace.mock.lastCall ?? '')).toContain('"journeyId":"77"'),
  );
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('mila');
  allowSSO.mockRestore();
});

it('takes the token that a hosting app brings to each window, and the stored sign-in once it is used up', async () => {
  const enter = async (authToken: string) => {
    navigation.replace.mockClear();
    const { store, unmount } = open({ ssoUrl: authToken }, { authToken });
    await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
    unmount();
    return store.getState().userDetails.authenticatedUser.userName;
  };
  const token = await signOnToken('jonas');
  expect(await enter(await signOnToken('mila'))).toBe('mila');
  expect(await enter(token)).toBe('jonas');
  expect(await enter(token)).toBe('jonas');
  // A hosting app's token may work several times: it is used again after the server has ended the session.
  await server.fail('/main/api/account/refreshToken', { status: 401 });
  const authResponse = JSON.parse(
    String(await StorageHelper.getItemOrNull(StorageHelper.keys.keyAuthResponse)),
  );
  const path = '/main/api/account/fetchAuthTypeInfoFromUserRef';
  await server.rule({ path, status: 200, body: { authResponse } });
  expect(await enter(token)).toBe('jonas');
});

/** Signs somebody in, as the last person on this device, and continues as another edition. */
async function keepSignedIn(userName: string, settings: Partial<typeof ORDINARY>) {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: userName, password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  Object.assign(buildSettings, settings);
  return store;
}

const openedHome = () =>
  waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));

it.each([
  ['a page', 'journey/77'],
  ['a page, with a token of its own', 'auth/abc/journey/77'],
  ['a class’s own meeting', 'classroom/liveprovider/getmeetinglink/77'],
])('within a host app, its token signs in, and a link to %s only says what opens', async (_, path) => {
  await keepSignedIn('mila', { IN_APP_INTEGRATION: 'true' });
  const { store } = open(
    { ssoUrl: `https://learn.example/${path}` },
    { authToken: await signOnToken('jonas') },
  );
  await openedHome();
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('jonas');
  const meeting = await StorageHelper.getItemOrNull(StorageHelper.keys.keyClassroomLiveSessionId);
  expect(JSON.stringify([navigation.replace.mock.lastCall, meeting])).toContain('"77"');
});

it.each(['no network', 'no answer'])(
  'within a host app, its token stays good for another try after a start with %s',
  async (reason) => {
    await keepSignedIn('mila', { IN_APP_INTEGRATION: 'true' });
    const state = vi.spyOn(network, 'getState');
    if (reason === 'no network') state.mockResolvedValue({ isConnected: false, type: 'none' });
    else await server.fail('/main/api/account/fetchAuthTypeInfoFromUserRef', { status: 503, times: 1 });
    const show = vi.spyOn(AppAlert, 'show').mockClear();
    const authToken = await signOnToken('jonas');
    const { store } = open({ ssoUrl: authToken }, { authToken });
    await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
    state.mockRestore();
    const { neutralText, onPositive } = show.mock.calls[0][0];
    // The downloads on this device are Mila’s.
    expect(neutralText).toBeUndefined();
    act(() => onPositive?.());
    await openedHome();
    expect(store.getState().userDetails.authenticatedUser.userName).toBe('jonas');
  },
);

it('within a host app, people reach their own downloads while the server is away', async () => {
  Object.assign(buildSettings, { IN_APP_INTEGRATION: 'true' });
  const authToken = await signOnToken('jonas');
  const { unmount } = open({ ssoUrl: authToken }, { authToken });
  await openedHome();
  unmount();
  await server.fail('/main/api/account/refreshToken', { status: 503 });
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  open({ ssoUrl: authToken }, { authToken });
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  expect(show.mock.calls[0][0].neutralText).toBe('Show downloads');
});

it('within a host app, its token lets people in again when the server has ended their session', async () => {
  Object.assign(buildSettings, { IN_APP_INTEGRATION: 'true' });
  const authToken = await signOnToken('jonas');
  const { unmount } = open({ ssoUrl: authToken }, { authToken });
  await openedHome();
  unmount();
  navigation.replace.mockClear();
  const answer = await StorageHelper.getItemOrNull<string>(StorageHelper.keys.keyAuthResponse);
  await server.fail('/main/api/account/refreshToken', { status: 401 });
  const path = '/main/api/account/fetchAuthTypeInfoFromUserRef';
  await server.rule({ path, status: 200, body: { authResponse: JSON.parse(answer ?? '') } });
  open(undefined, { authToken });
  await openedHome();
});

it('within a host app, its used token still leads in after a link has signed in the same person', async () => {
  Object.assign(buildSettings, { IN_APP_INTEGRATION: 'true' });
  const authToken = await signOnToken('mila');
  said.mockImplementationOnce(({ buttons }) => buttons[1].onPress());
  for (const ssoUrl of [authToken, `korval://auth/${await signOnToken('mila')}`, authToken]) {
    const { unmount } = open({ ssoUrl }, { authToken });
    await openedHome();
    unmount();
    navigation.replace.mockClear();
  }
});

it('leads back to the own account where there is no form and a link is refused', async () => {
  const store = await keepSignedIn('mila', { IN_APP_INTEGRATION: 'true' });
  said.mockImplementationOnce(({ buttons }) => buttons[1].onPress());
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  open({ ssoUrl: 'korval://auth/expired', isAutoLogin: true }, { store });
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  act(() => show.mock.calls[0][0].onNeutral?.());
  await openedHome();
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('mila');
});

it('leads nobody to the last person’s account when the host app’s token is refused', async () => {
  await keepSignedIn('mila', { IN_APP_INTEGRATION: 'true' });
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  open({ ssoUrl: 'expired' }, { authToken: 'expired' });
  await waitFor(() => expect(said).toHaveBeenCalledTimes(1));
  expect(show).not.toHaveBeenCalled();
});

it.each([
  ['feisis', []],
  ['gaskel', [expect.objectContaining({ message: expect.stringContaining('Brelm') })]],
])(
  'shows other ways in once a stored sign-in is over, in the edition %s without a form',
  async (ENV, told) => {
    const store = await keepSignedIn('mila', { ENV, ALLOW_LOGIN: 'false' });
    await server.fail('/main/api/account/refreshToken', { status: 401 });
    const show = vi.spyOn(AppAlert, 'show').mockClear();
    open(undefined, { store });
    await waitFor(() => expect(said).toHaveBeenCalledTimes(1));
    await waitFor(() => expect(show.mock.calls.flat()).toEqual(told));
    expect(store.getState().loginDetails.isAutoLogin).toBe(false);
  },
);

it.each([
  ['at the first start', undefined, 200],
  ['after a link that has expired', 'korval://auth/expired', 200],
  ['after a link that got no answer', 'korval://auth/abc', 503],
])('shows the other ways in of an edition without a form %s', async (_, ssoUrl, status) => {
  Object.assign(buildSettings, { ENV: 'feisis', ALLOW_LOGIN: 'false' });
  if (status !== 200) await server.fail('/auth/*', { status });
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  const { store } = open({ ssoUrl });
  if (ssoUrl) await waitFor(() => expect(show.mock.calls.length + said.mock.calls.length).toBe(1));
  await waitFor(() => expect(store.getState().loginDetails.isAutoLogin).toBe(false));
});

it.each([
  { opener: 'a link', settings: {}, linkOf: (token: string) => `korval://auth/${token}` },
  {
    opener: 'a hosting app',
    settings: { IN_APP_INTEGRATION: 'true' },
    linkOf: () => 'https://learn.example/journey/77',
  },
])('lets the right person in if $opener opens the window again while its token signs in', async (row) => {
  await keepSignedIn('mila', row.settings);
  const token = await signOnToken('jonas');
  const isHosted = row.opener !== 'a link';
  if (!isHosted) await StorageHelper.deleteItem(StorageHelper.keys.keyRefreshToken);
  const openWindow = () => open({ ssoUrl: row.linkOf(token) }, { authToken: isHosted ? token : '' });
  const reply = await server.hold('/main/api/account/fetchAuthTypeInfoFromUserRef', { times: 1 });
  const { unmount } = openWindow();
  await act(reply.arrival);
  unmount();
  const start = await server.hold('/assets/clientcontents/*', { times: 1 });
  const { store } = openWindow();
  await act(start.arrival);
  await reply.release();
  await openedHome();
  await start.release();
  await waitFor(() => expect(store.getState().userDetails.authenticatedUser?.userName).toBe('jonas'));
});

it('takes a hosting app’s token once, and not again after logging out', async () => {
  const authToken = await signOnToken('mila');
  const { unmount } = open(undefined, { authToken });
  await waitFor(() => expect(navigation.replace).toHaveBeenCalled());
  unmount();
  await logOutFromApp();
  const before = await signIns();
  open({ isLogOutFromApp: true }, { authToken });
  await screen.findByLabelText('name');
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(await signIns()).toBe(before);
});

it('shows no form while an organisation’s page is on the way, and says when its service is away', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyOrganizationUrl, 'https://learn.nordwind.example');
  const { release } = await server.hold('/auth/v1/realmdiscovery/client/', { status: 503 });
  open({ isLogOutFromApp: true });
  expect(await screen.findByText(/Loading your organization/)).toBeTruthy();
  expect(screen.queryByLabelText('name')).toBeNull();
  const show = vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  await release();
  expect(await screen.findByLabelText('name')).toBeTruthy();
  expect(show.mock.calls).toEqual([[{ title: '', message: expect.stringContaining('isn’t available') }]]);
});

it('shows the form for forgotten credentials only once the organisation’s page is known', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyOrganizationUrl, 'https://learn.nordwind.example');
  const { release } = await server.hold('/auth/v1/realmdiscovery/client/', { status: 503 });
  open({ loginViewState: LoginViewStates.FORGOT_PASSWORD, isAutoLogin: false });
  expect(await screen.findByText(/Loading your organization/)).toBeTruthy();
  expect(screen.queryByTestId('forgot-credentials-input')).toBeNull();
  await release();
  expect(await screen.findByTestId('forgot-credentials-input')).toBeTruthy();
});

it('offers another try when the servers are away, and signs nobody out', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  await server.fail('/main/api/account/refreshToken', { times: 1 });
  const show = vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  open({ isAutoLogin: true });
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  expect(said).not.toHaveBeenCalled();
  act(() => show.mock.calls[0][0].onPositive?.());
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
});

it.each([
  ['goes on by itself', null],
  ['goes on by itself with a link to a module', 'https://learn.example/#!/module/5'],
  ['leaves the form of a link that people come back with', 'https://learn.example/#!/passwordreset/abc'],
  ['goes on only after a class that people come back for', 'korval://live/joinsession.html?q=abc'],
])('%s when the start failed while they looked at another app', async (_, url) => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  await server.fail('/main/api/account/refreshToken', { times: 1 });
  const show = vi.spyOn(AppAlert, 'show').mockReset();
  vi.mocked(retryAfterAbsence).mockClear();
  let comeBack = () => {};
  vi.mocked(retryAfterAbsence).mockImplementationOnce((retry) => {
    comeBack = retry;
    return () => undefined;
  });
  const { unmount } = open({ isAutoLogin: true }, { store });
  await waitFor(() => expect(retryAfterAbsence).toHaveBeenCalled());
  if (url) {
    // Phones report the link first, and the return to the app right after it.
    window.addEventListener('message', () => act(() => comeBack()), { once: true });
    window.postMessage({ type: 'korval:link', url }, window.location.origin);
  } else act(() => comeBack());
  if (url?.includes('passwordreset')) {
    await waitFor(() => expect(show).toHaveBeenCalledOnce());
    expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.RESET_PASSWORD);
    return;
  }
  if (url?.includes('://live/')) {
    await waitFor(() => expect(navigation.replace).toHaveBeenCalled());
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
    expect(await server.received('/main/api/account/refreshToken')).toHaveLength(1);
    unmount();
    open(undefined, { store });
  }
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
  expect(show).not.toHaveBeenCalled();
});

it('leads to the downloads when a Wi-Fi leads nowhere', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
  navigation.replace.mockClear();
  await server.fail('/main/api/account/refreshToken');
  const show = vi.spyOn(AppAlert, 'show').mockClear();
  open({ isAutoLogin: true });
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  const { neutralText, onNeutral } = show.mock.calls[0][0];
  expect(neutralText).toBe('Show downloads');
  act(() => onNeutral?.());
  const downloads = { initialRouteName: 'OfflineView' };
  await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', downloads));
  expect(AppHelper.getOnlineStatus()).toBe(false);
});

it.each([
  ['has expired', 'This link has expired.'],
  ['they leave', null],
])(
  'leads somebody back to their session from a link for a new password that %s',
  async (_, errorResponse) => {
    const store = configureStore();
    await store.dispatch(authenticateUser({ username: 'mila', password: PASSWORD }, navigation));
    navigation.replace.mockClear();
    const found = { isAuthenticated: true, apiUrl: `${server.origin}/main/` };
    await server.rule({ path: '/auth/*', status: 200, body: found });
    const checked = { path: '/main/api/account/validatePasswordResetLink', status: 200 };
    await server.rule({ ...checked, body: { errorResponse } });
    open({ ssoUrl: 'https://learn.example/#!/passwordreset/abc' }, { store });
    if (!errorResponse) fireEvent.click(await screen.findByTestId('new-password-back'));
    await waitFor(() => expect(navigation.replace).toHaveBeenCalledWith('DrawerHomeView', expect.anything()));
  },
);

it('shows the form for a new password for a new link, but not for one that was used', async () => {
  const isUnified = vi.spyOn(AppHelper, 'shouldDisplayUnifiedLogin').mockReturnValue(true);
  const found = { isAuthenticated: true, apiUrl: `${server.origin}/main/` };
  await server.rule({ path: '/auth/*', status: 200, body: found });
  const checked = { path: '/main/api/account/validatePasswordResetLink', status: 200 };
  await server.rule({ ...checked, body: { errorResponse: null } });
  for (const reference of ['used', 'new']) {
    await StorageHelper.setItem(StorageHelper.keys.keyPasswordResetSuccess, 'used');
    const { store, unmount } = open({ ssoUrl: `https://learn.example/#!/passwordreset/${reference}` });
    await waitFor(() =>
      expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.RESET_PASSWORD),
    );
    expect(screen.queryAllByTestId('new-password')).toHaveLength(reference === 'new' ? 1 : 0);
    unmount();
  }
  isUnified.mockRestore();
});

it('opens no home for a sign-in whose window was closed', async () => {
  let goOn = () => {};
  const check = vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation').mockClear();
  check.mockImplementationOnce(() => new Promise((resolve) => (goOn = () => resolve(undefined as never))));
  const store = configureStore();
  const { unmount } = open({ isAutoLogin: false }, { store });
  fireEvent.change(await screen.findByLabelText('name'), { target: { value: 'mila' } });
  fireEvent.change(screen.getByLabelText('password'), { target: { value: PASSWORD } });
  fireEvent.click(screen.getByText('Sign in'));
  await waitFor(() => expect(check).toHaveBeenCalled());
  unmount();
  open({ isAutoLogin: false }, { store });
  await act(async () => goOn());
  await screen.findByLabelText('name');
  expect(store.getState().userDetails.isAuthenticated).toBe(false);
  expect(navigation.replace).not.toHaveBeenCalled();
});

it('opens nothing for a visitor whose window was closed', async () => {
  let goOn = () => {};
  const check = vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation').mockClear();
  check.mockImplementationOnce(() => new Promise((resolve) => (goOn = () => resolve(undefined as never))));
  const store = configureStore();
  const session = textToBase64(JSON.stringify({ clientIdentifier: 'Nordwind' }));
  const { unmount } = open({ ssoUrl: `https://learn.example/livesession/42/${session}` }, { store });
  fireEvent.change(await screen.findByTestId('guest-name'), { target: { value: 'Visitor' } });
  fireEvent.change(screen.getByTestId('guest-email'), { target: { value: 'visitor@elsewhere.example' } });
  fireEvent.click(screen.getByTestId('guest-start'));
  await waitFor(() => expect(check).toHaveBeenCalled());
  unmount();
  open({ isAutoLogin: false }, { store });
  await act(async () => goOn());
  await screen.findByLabelText('name');
  expect(store.getState().loginDetails.loginViewState).toBe(LoginViewStates.NORMAL);
  expect(store.getState().userDetails.isAuthenticated).toBe(false);
});

it('lets in whom a link signs in, even if somebody else accepts cookies in the meantime', async () => {
  const store = configureStore();
  await store.dispatch(authenticateUser({ username: 'elif', password: PASSWORD }, navigation));
  open({ loginViewState: LoginViewStates.COOKIE_CONSENT }, { store });
  await waitFor(() => expect(screen.getByTestId('app-version').textContent).not.toBe(''));
  const url = `korval://auth/${await signOnToken('mila')}`;
  const { arrival, release } = await server.hold('/main/api/account/*', { times: 1 });
  window.postMessage({ type: 'korval:link', url }, window.location.origin);
  await act(arrival);
  fireEvent.click(screen.getByText('Accept cookies'));
  await release();
  await waitFor(() => expect(store.getState().userDetails.authenticatedUser?.userName).toBe('mila'));
  expect(AppHelper.retrieveUserToken()).not.toBe('');
});

it('asks for the organisation’s page again when the network is back, but not while somebody types', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyOrganizationUrl, 'https://learn.nordwind.example');
  const path = '/auth/v1/realmdiscovery/client/';
  await server.fail(path, { times: 1 });
  vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  const subscribe = vi.spyOn(network, 'subscribe').mockReturnValue(() => {});
  open({ isLogOutFromApp: true });
  const change = async (...states: boolean[]) => {
    for (const isConnected of states) subscribe.mock.lastCall?.[0]({ isConnected, type: '' });
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  };
  const type = (value: string) => fireEvent.change(screen.getByLabelText('name'), { target: { value } });
  await screen.findByLabelText('name');
  type('mi');
  await change(false, true);
  expect(await server.received(path)).toHaveLength(1);
  type('');
  // Answer without a colour: otherwise, the app would restart for it.
  const { release } = await server.hold(path, { status: 200, body: { clientIdentifier: 'Nordwind' } });
  await change(false, true, false, true);
  expect(await screen.findByText(/Loading your organization/)).toBeTruthy();
  await release();
  expect(await screen.findByTestId('organization-login-back')).toBeTruthy();
  expect(await server.received(path)).toHaveLength(2);
  subscribe.mockRestore();
});

it('keeps the address of another organisation that somebody types when the network is back', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyOrganizationUrl, 'https://learn.nordwind.example');
  await server.fail('/auth/v1/realmdiscovery/client/', { times: 1 });
  vi.spyOn(AppAlert, 'show').mockImplementation(() => undefined);
  const isUnified = vi.spyOn(AppHelper, 'shouldDisplayUnifiedLogin').mockReturnValue(true);
  const subscribe = vi.spyOn(network, 'subscribe').mockReturnValue(() => {});
  open({ isLogOutFromApp: true });
  fireEvent.click(await screen.findByText(CurrentLanguage.Language.loginView.withOrgUrl));
  const value = 'learn.other.example';
  fireEvent.change(await screen.findByTestId('organization-url'), { target: { value } });
  for (const isConnected of [false, true]) subscribe.mock.lastCall?.[0]({ isConnected, type: '' });
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect((screen.getByTestId('organization-url') as HTMLInputElement).value).toBe(value);
  isUnified.mockRestore();
  subscribe.mockRestore();
});

it('keeps a language that was picked before the app restarted to turn its direction', async () => {
  await StorageHelper.setItem(StorageHelper.keys.keyLanguage, 'ar');
  await StorageHelper.setItem(StorageHelper.keys.keyLangSwitchedInLogin, true);
  open();
  fireEvent.change(await screen.findByLabelText('name'), { target: { value: 'mila' } });
  fireEvent.change(screen.getByLabelText('password'), { target: { value: PASSWORD } });
  fireEvent.click(screen.getByText('Sign in'));
  await waitFor(() => expect(navigation.replace).toHaveBeenCalled());
  expect(CurrentLanguage.languageKey).toBe('ar');
  expect(await StorageHelper.getItemOrNull(StorageHelper.keys.keyLangSwitchedInLogin)).toBeNull();
});

it.each([
  ['https://learn.example/#!/passwordreset/abc', LoginViewStates.RESET_PASSWORD],
  ['https://learn.example/login#!/welcome/abc', LoginViewStates.RESET_PASSWORD],
  ['https://learn.example/livesession/42/eyJhIjoxfQ==', LoginViewStates.GUEST_LOGIN],
  ['https://learn.example/l/module/5', LoginViewStates.NORMAL],
  ['nonsense', LoginViewStates.NORMAL],
  ['https://learn.example/#!/welcome/abc', LoginViewStates.RESET_PASSWORD, 'false'],
  ['https://learn.example/livesession/42/eyJhIjoxfQ==', LoginViewStates.GUEST_LOGIN, 'false'],
  ['https://learn.example/auth/abc/', LoginViewStates.NORMAL, 'false'],
])(
  'somebody who is not signed in and opens %s gets the right form',
  async (ssoUrl, state, ALLOW_SSO = 'true') => {
    Object.assign(buildSettings, { ALLOW_SSO });
    const { store } = open({ ssoUrl });
    await waitFor(() => expect(store.getState().loginDetails.isAutoLogin).toBe(false));
    expect(store.getState().loginDetails.loginViewState).toBe(state);
  },
);

it('tells a visitor why they are not let in', async () => {
  const dismiss = vi.spyOn(Snackbar, 'dismiss');
  const session = textToBase64(JSON.stringify({ clientIdentifier: 'Nordwind' }));
  open({ ssoUrl: `https://learn.example/livesession/42/${session}` });
  fireEvent.change(await screen.findByTestId('guest-name'), { target: { value: 'Jonas' } });
  fireEvent.change(screen.getByTestId('guest-email'), { target: { value: 'jonas@nordwind.example' } });
  fireEvent.click(screen.getByTestId('guest-start'));
  await waitFor(() => expect(said).toHaveBeenCalled());
  expect(said.mock.calls[0][0].text).toContain('belongs to a member');
  await waitFor(() => expect(screen.getByTestId('guest-email')).toHaveProperty('readOnly', false));
  const [saidAt] = said.mock.invocationCallOrder;
  expect(dismiss.mock.invocationCallOrder.filter((at) => at > saidAt)).toEqual([]);
});
