import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { type BackEnd, startBackEnd } from '../../test/startBackEnd';
import { AppHelper } from '../core/AppHelper';
import { personalFolders } from '../core/files/personalFolders';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { changeCurrentLanguage, updateLanguage } from '../core/languages/languageFiles';
import { GeoFencingHelper } from '../core/location/GeoFencingHelper';
import { provideNotices } from '../core/notices';
import { httpClient } from '../core/requests/httpClient';
import { setModularMonolithApiList } from '../core/services/modularRouting';
import { StorageHelper } from '../core/storage/StorageHelper';
import { LogHelper } from '../core/telemetry/LogHelper';
import { TelemetryHeaderHelper } from '../core/telemetry/TelemetryHeaderHelper';
import { installUserClasses } from '../models/user/userClasses';
import { buildSettings } from '../platform/buildSettings';
import { files } from '../platform/files';
import { keyValueStorage } from '../platform/keyValueStorage';
import { network } from '../platform/network';
import { clearPageCookies } from '../platform/pageCookies';
import { push } from '../platform/push';
import { logOutFromApp } from '../shell/session/logOutFromApp';
import { logOut, updateState } from '../shell/store/actions';
import { LoginViewStates } from '../shell/store/actionTypes';
import { configureStore } from '../shell/store/configureStore';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { authenticateUser, cancelSignIn } from './authenticateUser';
import { beginSignIn } from './beginSignIn';
import { getAuthUrl } from './getAuthUrl';
import { getLoginErrorMessage } from './getLoginErrorMessage';
import { followedLinks } from './login/followedLinks';
import { proceedGuestLogin } from './proceedGuestLogin';
import { getRefreshToken } from './refreshToken';
import { SERVICE_AWAY, type SignInRequest } from './types';

vi.mock('../platform/pageCookies', () => ({ clearPageCookies: vi.fn(async () => undefined) }));

const PASSWORD = 'Learn-1234';
const { keys } = StorageHelper;

let server: BackEnd;
beforeAll(async () => {
  installUserClasses();
  server = await startBackEnd();
  buildSettings.AUTH_SERVICE_URL = `${server.origin}/auth`;
  buildSettings.ASSET_STORE_URL = `${server.origin}/assets`;
});
afterAll(() => server.stop());

let store: ReturnType<typeof configureStore>;
const navigation = fakeNavigation({ replace: vi.fn() });
const alerts = vi.fn();

beforeEach(async () => {
  navigation.replace.mockClear();
  alerts.mockClear();
  provideNotices({ showAlert: alerts, showSnackbar: alerts });
  AppHelper.forgetUserToken();
  store = configureStore();
});

const login = () => store.getState().loginDetails;
const signIn = async (params: SignInRequest) => {
  await store.dispatch(authenticateUser(params, navigation));
  return navigation.replace.mock.lastCall?.[0];
};
const signInAs = (username: string, more: SignInRequest = {}) =>
  signIn({ username, password: PASSWORD, ...more });

async function signOnToken(userName: string) {
  const body = JSON.stringify({ userName, password: PASSWORD, kind: 'platform' });
  return (await (await fetch(`${server.origin}/web/sign-on/token`, { method: 'POST', body })).json()).token;
}

const goOffline = () => vi.spyOn(network, 'getState').mockResolvedValue({ isConnected: false, type: 'none' });

it.each<[road: string, params: () => SignInRequest | Promise<SignInRequest>]>([
  ['a password', () => ({ username: 'mila', password: PASSWORD })],
  [
    'an encrypted password',
    () => ({
      username: 'mila',
      password: PASSWORD,
      authManager: AppHelper.AuthManager.LOGIN_WITH_ENCRYPTION,
    }),
  ],
  [
    'a stored refresh token',
    async () => {
      await signInAs('mila');
      return { refreshToken: await getRefreshToken() };
    },
  ],
  ['a sign-on token', async () => ({ stringParameter: `${await signOnToken('mila')}?from=mail` })],
])('signs in with %s', async (_, params) => {
  expect(await signIn(await params())).toBe('DrawerHomeView');
  expect(store.getState().userDetails).toMatchObject({
    isAuthenticated: true,
    authenticatedUser: { userName: 'mila' },
  });
});

/** Signs people of Nordwind in as those of another organisation, until the returned function is called. */
function renameOrganisation(dbPointer: string | null) {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const reply = await fetch(url, init);
    const text = await reply.text();
    const renamed = text.replace('"dbPointer":"Nordwind"', `"dbPointer":${JSON.stringify(dbPointer)}`);
    return new Response(renamed, reply);
  });
  return () => vi.stubGlobal('fetch', fetch);
}

it.each(['Nordwind', null])(
  'deletes what somebody of %s left, whose session ran out, once somebody else signs in',
  async (dbPointer) => {
    const restoreName = renameOrganisation(dbPointer);
    await signInAs('mila');
    const photo = `${personalFolders.chat()}/conversation/message/photo.jpg`;
    await files.writeText(photo, 'content');
    await StorageHelper.setItem(keys.keyLastInitialNotificationData, { title: 'Anna Berg was enrolled' });
    const isThere = async () => [
      await files.exists(photo),
      (await StorageHelper.getItemOrNull(keys.keyLastInitialNotificationData)) !== null,
    ];
    AppHelper.forgetUserToken();
    await signInAs('mila');
    expect(await isThere()).toEqual([true, true]);
    AppHelper.forgetUserToken();
    await StorageHelper.setItem(keys.keyClassroomLiveSessionId, 'of a link that camille has opened');
    await signInAs('camille');
    restoreName();
    expect(await isThere()).toEqual([false, false]);
    expect(await StorageHelper.getItemOrNull(keys.keyClassroomLiveSessionId)).not.toBeNull();
  },
);

it.each([
  ['somebody else', 'camille', 'localhost', false],
  ['somebody of the same name at another server', 'mila', '127.0.0.1', true],
])(
  'lets nobody in as the last person once %s has signed in on a full phone',
  async (_, name, host, isKept) => {
    await signInAs('mila');
    const photo = `${personalFolders.chat()}/conversation/message/photo.jpg`;
    await files.writeText(photo, 'content');
    AppHelper.forgetUserToken();

    const write = keyValueStorage.setItem;
    vi.spyOn(keyValueStorage, 'setItem').mockImplementation(async (key, value) => {
      if (key.includes(keys.keyAuthResponse)) throw new Error('The disk is full');
      await write(key, value);
    });
    const apiUrl = `${server.origin.replace('localhost', host)}/main/`;
    const body = { isAuthenticated: true, apiUrl };
    await server.rule({ path: '/auth/*', times: 1, status: 200, body });
    expect(await signInAs(name)).toBe('DrawerHomeView');
    expect(await files.exists(photo)).toBe(isKept);

    goOffline();
    navigation.replace.mockClear();
    await signIn({ refreshToken: await getRefreshToken() });
    expect(navigation.replace).not.toHaveBeenCalled();
  },
);

it('never sends a password in the clear where the organisation encrypts them', async () => {
  await server.reset();
  await signInAs('camille', { authManager: 5 });
  const [{ body }] = await server.received('/main/api/account/securesignin');
  expect(body.UserName).toBe('camille');
  expect(body.Password).not.toContain(PASSWORD);
});

it.each([
  ['tariq', 'OtpView', 'a one-time code'],
  ['noor', 'LoginView', 'a first password'],
  ['pavel', 'OtpVerificationView', 'a mobile number'],
  ['ana', 'TermsAndConditions', 'terms'],
])('leads %s to %s for %s first', async (userName, route) => {
  expect(await signInAs(userName)).toBe(route);
});

/** Copies an answer, with null in place of empty values and one more null in each list. */
const withGaps = (value: any): any => {
  if (value === '') return null;
  if (value === null || typeof value !== 'object') return value;
  if (Object.keys(value).length === 0) return null;
  if (Array.isArray(value)) return [null, ...value.map(withGaps)];
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, withGaps(member)]));
};

it.each([
  ['mila', 'DrawerHomeView'],
  ['tariq', 'OtpView'],
  ['ana', 'TermsAndConditions'],
])('leads %s to %s also when the answers have nulls in them', async (userName, route) => {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const reply = await fetch(url, init);
    return reply.ok ? new Response(JSON.stringify(withGaps(await reply.json()))) : reply;
  });
  const screen = await signInAs(userName);
  vi.stubGlobal('fetch', fetch);
  expect(screen).toBe(route);
});

it('lets in whoever gets no access token', async () => {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const reply = await fetch(url, init);
    return new Response((await reply.text()).replace(/"accessToken":"[^"]*"/, '"accessToken":null'), reply);
  });
  const screen = await signInAs('mila');
  vi.stubGlobal('fetch', fetch);
  expect(screen).toBe('DrawerHomeView');
});

it('signs in a guest who has an account, whatever the server answers to their registration', async () => {
  const path = '/main/api/account/registerAndGetGuestUrl';
  await server.reset();
  await server.rule({ path, status: 200, body: '' });
  expect(await signInAs('mila', { isGuestLogin: true })).toBe('DrawerHomeView');
  expect(await server.received(path)).toHaveLength(1);
  await server.reset();
});

it('registers a guest who has an account once, and lets them in at the next try if that is refused', async () => {
  const path = '/main/api/account/registerAndGetGuestUrl';
  await server.reset();
  await server.rule({ path, status: 400, body: { message: 'This class is full' } });
  store.dispatch(updateState({ isGuestLogin: true }));
  const signInFromForm = () => signInAs('mila', { isGuestLogin: login().isGuestLogin });
  expect(await signInFromForm()).toBeUndefined();
  expect(login().failureMessage).toBe('This class is full');
  expect(await signInFromForm()).toBe('DrawerHomeView');
  await server.reset();
});

it('never takes a visitor for the person whose session is still in memory', async () => {
  await signInAs('mila');
  const email = AppHelper.getAppUser().email;
  const guest = { userName: email, firstName: 'Jonas', email, password: '', dbPointer: 'Nordwind' };
  await store.dispatch(proceedGuestLogin(guest, navigation));
  expect(login().failureMessage).toContain('belongs to a member');
});

it('lets no visitor in if a newer sign-in begins while they are registered', async () => {
  const email = 'visitor@elsewhere.example';
  const guest = { userName: email, firstName: 'Visitor', email, password: '', dbPointer: 'Nordwind' };
  const { arrival, release } = await server.hold('/main/api/account/registerAndGetGuestUrl', { times: 1 });
  const registering = store.dispatch(proceedGuestLogin(guest, navigation));
  await arrival();
  beginSignIn();
  await release();
  await registering;
  expect(navigation.replace).not.toHaveBeenCalled();
});

it('asks for a new password when the server demands one for a stored sign-in', async () => {
  await signInAs('mila');
  const refreshToken = await getRefreshToken();
  const authResponse = { isDefaultPasswordChangeFlow: true, passwordResetData: 'R', intermediateToken: 'I' };
  await server.rule({
    path: '/main/api/account/refreshToken',
    times: 1,
    status: 200,
    body: { authResponse },
  });
  expect(await signIn({ refreshToken })).toBe('LoginView');
  expect(navigation.replace.mock.lastCall?.[1]).toMatchObject({
    loginViewState: LoginViewStates.RESET_PASSWORD,
    encryptedString: 'R',
    intermediateAccessToken: 'I',
  });
});

it('opens the profile, over the home, for somebody who has to change the password', async () => {
  expect(await signInAs('lukas')).toBe('DrawerHomeView');
  expect(JSON.stringify(navigation.replace.mock.lastCall)).toContain('MyProfileView');
});

it('follows the link after signing in, once terms are accepted', async () => {
  await signInAs('ana');
  const { userId } = store.getState().userDetails.authenticatedUser;
  await StorageHelper.setItem(keys.keyTermsAndConditions + userId, '1');
  await signInAs('ana', { journeyId: '7' });
  expect(JSON.stringify(navigation.replace.mock.lastCall)).toContain('"journeyId":"7"');
});

it('tells the server once which language was picked before a sign-in, again only if it was not told', async () => {
  const path = '/main/api/user/updateUserLanguage';
  await server.reset();
  await server.fail(path, { times: 1 });
  await changeCurrentLanguage('fr', true);
  const picks: string[] = [];
  for (const chosenElsewhere of [null, null, 'en']) {
    if (chosenElsewhere) await updateLanguage(chosenElsewhere);
    await signInAs('mila');
    picks.push(CurrentLanguage.languageKey);
  }
  expect(picks).toEqual(['fr', 'fr', 'en']);
  expect((await server.received(path)).map(({ body }) => body.language)).toEqual(['fr', 'fr', 'en']);
  await server.reset();
});

it('shows the organisation’s texts even to people whose language the app doesn’t offer', async () => {
  await signInAs('mila');
  await updateLanguage('tlh');
  CurrentLanguage.languagesJson = { en: CurrentLanguage.localLanguageFile };
  await signInAs('mila');
  expect(CurrentLanguage.languageKey).toBe('en');
  expect(CurrentLanguage.Language.drawer.yourLearningDashboard).toBe('Learning at Nordwind');
  await server.reset();
});

it('holds the sign-in, and stores nothing of it, until cookies are accepted', async () => {
  await signInAs('elif');
  expect(navigation.replace).not.toHaveBeenCalled();
  expect(login().loginViewState).toBe(LoginViewStates.COOKIE_CONSENT);
  expect(await StorageHelper.getItemOrNull(keys.keyAuthResponse)).toBeNull();
  expect(await getRefreshToken()).toBeNull();
});

it('ends the session before it says that only learners may sign in, so that the alert stays', async () => {
  const tokens: string[] = [];
  store.subscribe(() => login().failureCode && tokens.push(AppHelper.retrieveUserToken()));
  await signInAs('henrik');
  expect(tokens).toEqual(['']);
});

it.each<[reason: string, params: SignInRequest, rule: object | null, code: unknown, logged: number]>([
  ['a wrong password', { username: 'mila', password: 'nope' }, null, 1, 0],
  ['an unknown name', { username: 'nobody', password: PASSWORD }, null, 1, 0],
  ['an administrator', { username: 'henrik', password: PASSWORD }, null, 'learneronly', 0],
  ['a refusal', { username: 'mila', password: PASSWORD }, { status: 400 }, 12, 0],
  ['a broken server', { username: 'mila', password: PASSWORD }, { status: 500 }, 500, 1],
  ['a lost connection', { username: 'mila', password: PASSWORD }, { drop: true }, -1, 1],
])('says why a sign-in fails with %s, and keeps no session', async (_, params, rule, code, logged) => {
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  if (rule) await server.rule({ path: '/main/api/account/securesignin', times: 1, ...rule });
  await signIn(params);
  expect(login().failureCode).toBe(code);
  expect(log).toHaveBeenCalledTimes(logged);
  expect(login().loginViewState).not.toBe(LoginViewStates.SIGNING_IN);
  expect(navigation.replace).not.toHaveBeenCalled();
  expect(AppHelper.retrieveUserToken()).toBe('');
});

const TYPED: SignInRequest = { username: 'mila', password: PASSWORD };

it.each<[path: string, rule: object, params: SignInRequest]>([
  ['/auth/*', { status: 503 }, TYPED],
  ['/main/api/account/securesignin', { status: 503 }, TYPED],
  ['/main/api/account/securesignin', { drop: true }, TYPED],
  ['/main/api/account/fetchAuthTypeInfoFromUserRef', { status: 503 }, { stringParameter: 'T' }],
])('says that the service isn’t available when %s answers %o', async (path, rule, params) => {
  const found = { isAuthenticated: true, apiUrl: `${server.origin}/main/` };
  await server.rule({ path, times: 1, ...rule });
  if (params.stringParameter) await server.rule({ path: '/auth/*', times: 1, status: 200, body: found });
  await signIn(params);
  expect(getLoginErrorMessage(login())).toContain('isn’t available');
});

it.each<[request: string, enter: () => Promise<unknown>]>([
  ['/auth/', () => signIn(TYPED)],
  [
    'fetchAuthTypeInfoFromUserRef',
    async () => signIn({ stringParameter: await signOnToken('mila'), isLinkToken: true }),
  ],
  [
    'registerAndGetGuestUrl',
    () => {
      const email = 'jonas@nordwind.example';
      const guest = { userName: email, firstName: 'Jonas', email, password: '', dbPointer: 'Nordwind' };
      return store.dispatch(proceedGuestLogin(guest, navigation));
    },
  ],
])('says that the service isn’t available when a proxy’s page answers %s', async (request, enter) => {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) =>
    url.includes(request)
      ? new Response('<html>Please sign on</html>', { headers: { 'Content-Type': 'text/html' } })
      : fetch(url, init),
  );
  await enter();
  vi.stubGlobal('fetch', fetch);
  expect(getLoginErrorMessage(login())).toContain('isn’t available');
});

it('says of a link that has expired that it needs a new one', async () => {
  await signIn({ stringParameter: 'expired', isLinkToken: true });
  expect(login().failureMessage).toContain('This link isn’t valid');
});

it.each([
  ['a lost connection', '/main/api/account/refreshToken', { drop: true }, true],
  ['a broken server', '/main/api/account/refreshToken', { status: 503 }, true],
  [
    'a page that answers in its place',
    '/main/api/account/refreshToken',
    { status: 200, body: '<html>' },
    true,
  ],
  ['a failure later on', '/main/api/account/updateUserSession', { status: 500 }, true],
  ['a refusal', '/main/api/account/refreshToken', { status: 401 }, false],
])('after $0 the stored sign-in is still there: $3', async (_, path, rule, isKept) => {
  await signInAs('sofia');
  const refreshToken = await getRefreshToken();
  await server.rule({ path, times: 1, ...rule });
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  await signIn({ refreshToken });
  expect(log).toHaveBeenCalledTimes(Number(isKept));
  const { failureCode, failureMessage } = login();
  // Nobody typed a password, so the message must not call one wrong.
  if (isKept) expect(failureCode).toBe(SERVICE_AWAY);
  else expect(failureMessage).toContain('session has ended');
  expect(await getRefreshToken()).toBe(isKept ? refreshToken : null);
});

it.each([
  ['a status', { status: 401 }],
  ['its answer', { status: 200, body: { authResponse: { authResult: false } } }],
])(
  'goes on with what another window has got for a refresh token that the server refuses by %s',
  async (_, rule) => {
    await server.reset();
    await signInAs('mila');
    const refreshToken = await getRefreshToken();
    AppHelper.forgetUserToken();
    await signInAs('mila');
    const newer = await getRefreshToken();
    await StorageHelper.setItem(keys.keyRefreshToken, refreshToken);
    navigation.replace.mockClear();
    const path = '/main/api/account/refreshToken';
    await server.rule({ path, times: 1, ...rule });
    const signingIn = signIn({ refreshToken });
    await vi.waitFor(async () => expect(await server.received(path)).toHaveLength(1));
    await StorageHelper.setItem(keys.keyRefreshToken, newer);
    expect(await signingIn).toBe('DrawerHomeView');
    expect(await getRefreshToken()).toBe(newer);
  },
);

it('stores a new refresh token at once, and never over one that another window has got since', async () => {
  await signInAs('sofia');
  const refreshToken = await getRefreshToken();
  const answer = JSON.parse(String(await StorageHelper.getItemOrNull(keys.keyAuthResponse)));
  const body = { authResponse: { ...answer, refreshToken: 'second' } };
  await server.rule({ path: '/main/api/account/refreshToken', times: 1, status: 200, body });
  await server.delay('/main/api/account/updateUserSession', 500, { times: 1 });
  const signingIn = signIn({ refreshToken });
  await vi.waitFor(async () => expect(await getRefreshToken()).toBe('second'));
  expect(store.getState().userDetails.isAuthenticated).toBe(false);
  await StorageHelper.setItem(keys.keyRefreshToken, 'third');
  await signingIn;
  expect(await getRefreshToken()).toBe('third');
});

it.each([
  ['has logged out', null],
  ['has let somebody else in', 'of somebody else'],
])('leaves the store as it is if another window %s during a stored sign-in that fails', async (_, stored) => {
  await signInAs('sofia');
  const refreshToken = await getRefreshToken();
  const answer = JSON.parse(String(await StorageHelper.getItemOrNull(keys.keyAuthResponse)));
  const body = { authResponse: { ...answer, refreshToken: 'second' } };
  const reply = await server.hold('/main/api/account/refreshToken', { times: 1, status: 200, body });
  await server.fail('/main/api/account/updateUserSession', { times: 1 });
  const signingIn = signIn({ refreshToken });
  await reply.arrival();
  if (stored) await StorageHelper.setItem(keys.keyRefreshToken, stored);
  else await StorageHelper.deleteItem(keys.keyRefreshToken);
  await reply.release();
  await signingIn;
  expect(await getRefreshToken()).toBe(stored);
});

it('sends what another window has got to the server that it signed in at', async () => {
  await server.reset();
  await signInAs('mila');
  const refreshToken = await getRefreshToken();
  const path = '/main/api/account/refreshToken';
  await server.rule({ path, times: 1, status: 401 });
  await server.fail('/other/*', { status: 503 });
  const signingIn = signIn({ refreshToken });
  await vi.waitFor(async () => expect(await server.received(path)).toHaveLength(1));
  await StorageHelper.setItem(keys.keyAuthUrl, JSON.stringify({ apiUrl: `${server.origin}/other/` }));
  await StorageHelper.setItem(keys.keyRefreshToken, 'of somebody else');
  await signingIn;
  expect(await server.received(path)).toHaveLength(1);
  expect(await getRefreshToken()).toBe('of somebody else');
});

it.each([
  ['the same server', '/other/path/', true],
  ['another server', 'https://api.other.example/', false],
])('a link for a new password at %s leaves the session there: $2', async (_, apiUrl, isKept) => {
  await signInAs('mila');
  await setModularMonolithApiList(['api/moved']);
  TelemetryHeaderHelper.setTelemetryContext({ telemetrySessionId: 'of Mila' });
  const body = { isAuthenticated: true, apiUrl: new URL(apiUrl, server.origin).href };
  await server.rule({ path: '/auth/*', times: 1, status: 200, body });
  await getAuthUrl({ forgotPasswordString: 'abc' });
  expect(Boolean(await getRefreshToken())).toBe(isKept);
  expect(AppHelper.retrieveUserToken() !== '').toBe(isKept);
  expect(Object.values(httpClient.defaults.headers).includes('of Mila')).toBe(isKept);
  expect(AppHelper.getApiUrl('api/moved')).toBe(`${body.apiUrl}api/moved`);
});

it.each<[what: string, holdUp: () => Promise<{ isWaiting: () => unknown; goOn: () => void }>]>([
  [
    'the onboarding status',
    async () => {
      const { setTimeout: wait } = globalThis;
      const patience: (() => void)[] = [];
      vi.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void, time = 0) =>
        time < 3000 ? wait(run, time) : patience.push(run)) as typeof setTimeout);
      await server.hold('/main/api/user/getUserInfo/:id', { times: 1 });
      return {
        isWaiting: () => StorageHelper.getItemOrNull(keys.keyAuthResponse),
        goOn: () => patience.forEach((run) => void run()),
      };
    },
  ],
  [
    'the location',
    async () => {
      let goOn = () => {};
      const check = vi
        .spyOn(GeoFencingHelper, 'canAccessNearThisLocation')
        .mockClear()
        .mockImplementationOnce(() => new Promise((_, reject) => (goOn = reject)));
      return { isWaiting: () => check.mock.calls.length, goOn: () => goOn() };
    },
  ],
])('opens nothing for somebody who was overtaken while they waited for %s', async (_, holdUp) => {
  const { isWaiting, goOn } = await holdUp();
  const first = signInAs('mila');
  await vi.waitFor(async () => expect(await isWaiting()).toBeTruthy());
  await signInAs('jonas');
  goOn();
  // What mila's session still waits for may never be answered, and then her sign-in never ends.
  await Promise.race([first, new Promise((resolve) => setTimeout(resolve, 500))]);
  expect(navigation.replace.mock.calls.map(([route]) => route)).toEqual(['DrawerHomeView']);
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('jonas');
  vi.mocked(globalThis.setTimeout).mockRestore?.();
});

it('opens nobody’s home while the next person’s password is checked', async () => {
  let goOn = () => {};
  const check = vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation').mockClear();
  check.mockImplementationOnce(() => new Promise((resolve) => (goOn = () => resolve(undefined as never))));
  const first = signInAs('mila');
  await vi.waitFor(() => expect(check).toHaveBeenCalled());
  const { arrival, release } = await server.hold('/main/api/account/securesignin');
  const second = signInAs('jonas');
  await arrival();
  goOn();
  await first;
  expect(navigation.replace).not.toHaveBeenCalled();
  await release();
  await second;
  expect(navigation.replace).toHaveBeenCalledTimes(1);
});

it('keeps the notification that started the app for the first person who signs in', async () => {
  await StorageHelper.setItem(keys.keyLastInitialNotificationData, { title: 'Anna Berg was enrolled' });
  await signInAs('mila');
  expect(await StorageHelper.getItemOrNull(keys.keyLastInitialNotificationData)).not.toBeNull();
});

it('lets the newest of two sign-ins win', async () => {
  const first = signInAs('mila');
  const second = signInAs('jonas');
  await Promise.all([first, second]);
  expect(store.getState().userDetails.authenticatedUser.userName).toBe('jonas');
  expect(AppHelper.getAppUser().userName).toBe('jonas');
  expect(navigation.replace).toHaveBeenCalledTimes(1);
});

it.each([
  ['password', '/main/api/account/securesignin'],
  ['session', '/main/api/account/updateUserSession'],
])('lets nobody in who goes back while the %s is checked', async (_, asked) => {
  await server.reset();
  const { arrival, release } = await server.hold(asked);
  const running = signInAs('sofia');
  await arrival();
  cancelSignIn();
  await release();
  await running;
  expect(await server.received(asked)).toHaveLength(1);
  expect(navigation.replace).not.toHaveBeenCalled();
  expect(AppHelper.retrieveUserToken()).toBe('');
});

const runOut = () => AppHelper.forgetUserToken();
const logOutOffline = () => {
  vi.spyOn(push, 'deleteToken').mockRejectedValueOnce(new Error('No connection'));
  return logOutFromApp(true);
};

it.each<[before: string, leave: () => unknown, next: string, host?: string, organisation?: string]>([
  ['somebody went back while they were signed in', cancelSignIn, 'jonas'],
  ['somebody’s session ran out', runOut, 'jonas'],
  ['somebody logged out without a connection', logOutOffline, 'jonas'],
  ['a session of the same name at another server ran out', runOut, 'sofia', '127.0.0.1'],
  ['a session of the same name in another organisation ran out', runOut, 'sofia', 'localhost', 'Other'],
])('gives the next person a push address of their own after %s', async (_, leave, name, ...where) => {
  const [host = 'localhost', organisation = 'Nordwind'] = where;
  let address = 1;
  vi.spyOn(push, 'requestPermission').mockResolvedValue(true);
  vi.spyOn(push, 'getToken').mockImplementation(async () => `device ${address}`);
  vi.spyOn(push, 'deleteToken').mockImplementation(async () => void address++);
  await server.reset();
  const { arrival, release } = await server.hold('/main/api/account/updateUserSession');
  const lastAddress = async () =>
    (await server.received('/main/api/account/securesignin')).at(-1)?.body.deviceNotificationId;
  const first = signInAs('sofia');
  await arrival();
  if (leave !== cancelSignIn) {
    await release();
    await first;
  }
  const left = await lastAddress();
  await leave();
  await release();
  const apiUrl = `${server.origin.replace('localhost', host)}/main/`;
  await server.rule({ path: '/auth/*', times: 2, status: 200, body: { isAuthenticated: true, apiUrl } });
  const restoreName = renameOrganisation(organisation);
  await signInAs(name);
  const next = await lastAddress();
  expect(next).not.toBe(left);
  runOut();
  await signInAs(name);
  restoreName();
  expect(await lastAddress()).toBe(next);
});

it('gives the next person a push address of their own after somebody whom the app is not for', async () => {
  let address = 1;
  vi.spyOn(push, 'requestPermission').mockResolvedValue(true);
  vi.spyOn(push, 'getToken').mockImplementation(async () => `device ${address}`);
  vi.spyOn(push, 'deleteToken').mockImplementation(async () => void address++);
  await server.reset();
  await signInAs('henrik');
  await signInAs('jonas');
  const asked = await server.received('/main/api/account/securesignin');
  expect(asked.map(({ body }) => body.deviceNotificationId)).toEqual(['device 1', 'device 2']);
});

it.each([
  ['somebody else', 'jonas', 'Nordwind'],
  ['somebody of the same name in another organisation', 'sofia', 'Other'],
])(
  'after a finished logout, %s signs in once, and their sign-on page stays signed in',
  async (_, ...next) => {
    const [name, organisation] = next;
    await signInAs('sofia');
    await logOutFromApp();
    const deleteToken = vi.spyOn(push, 'deleteToken').mockClear();
    vi.mocked(clearPageCookies).mockClear();
    await server.reset();
    const restoreName = renameOrganisation(organisation);
    await signInAs(name);
    restoreName();
    expect(await server.received('/main/api/account/securesignin')).toHaveLength(1);
    expect(deleteToken).not.toHaveBeenCalled();
    expect(clearPageCookies).not.toHaveBeenCalled();
  },
);

it('continues a sign-in that the location check stopped, unless its session has ended or a newer one has begun', async () => {
  const check = vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation');
  check.mockRejectedValueOnce({ errorType: 'location', errorCode: 6 });
  expect(await signInAs('ana')).toBe('GeoFencingView');
  expect(store.getState().userDetails.isAuthenticated).toBe(false);
  const { resumeSignIn, errorCode } = navigation.replace.mock.lastCall?.[1] ?? {};
  expect(errorCode).toBe(6);
  await resumeSignIn(navigation);
  expect(navigation.replace.mock.lastCall?.[0]).toBe('TermsAndConditions');

  const token = AppHelper.retrieveUserToken();
  AppHelper.forgetUserToken();
  await resumeSignIn(navigation);
  expect(navigation.replace.mock.lastCall?.[0]).toBe('LoginView');

  AppHelper.storeUserToken(token);
  beginSignIn();
  await resumeSignIn(navigation);
  expect(navigation.replace.mock.lastCall?.[0]).toBe('LoginView');
});

it('remembers whose link it was when a check comes first, and after they sign in at a sign-on page', async () => {
  vi.spyOn(GeoFencingHelper, 'canAccessNearThisLocation').mockRejectedValueOnce({ errorType: 'location' });
  const link = await signOnToken('mila');
  expect(await signIn({ stringParameter: link, isLinkToken: true })).toBe('GeoFencingView');
  expect(await followedLinks.isOwners(link)).toBe(true);
  expect(await signIn({ stringParameter: await signOnToken('mila') })).toBe('DrawerHomeView');
  expect(await followedLinks.isOwners(link)).toBe(true);
});

describe('without a network', () => {
  it('lets the last person in again, but takes no typed password', async () => {
    await signInAs('mila');
    const refreshToken = await getRefreshToken();
    goOffline();
    navigation.replace.mockClear();
    await signInAs('mila');
    expect(navigation.replace).not.toHaveBeenCalled();
    expect(alerts).toHaveBeenCalledTimes(1);
    expect(await signIn({ refreshToken })).toBe('DrawerHomeView');
    expect(navigation.replace.mock.lastCall?.[1]).toEqual({ initialRouteName: 'OfflineView' });
  });

  it('opens what a link asked for once people have gone online', async () => {
    await signInAs('mila');
    const refreshToken = await getRefreshToken();
    const offline = goOffline();
    await signIn({ refreshToken, journeyId: '77' });
    offline.mockRestore();
    navigation.replace.mockClear();
    await signIn({ refreshToken });
    expect(JSON.stringify(navigation.replace.mock.lastCall ?? '')).toContain('"journeyId":"77"');
  });

  it('lets nobody in after logging out', async () => {
    await signInAs('mila');
    const refreshToken = await getRefreshToken();
    const user = AppHelper.getAppUser();
    await logOutFromApp();
    store.dispatch(logOut());
    expect(AppHelper.retrieveUserToken()).toBe('');
    expect(await getRefreshToken()).toBeNull();
    expect(JSON.stringify(user)).not.toContain(refreshToken);
    navigation.replace.mockClear();

    // A copy of the old refresh token doesn't help either.
    await signIn({ refreshToken });
    goOffline();
    await signIn({ refreshToken });
    expect(navigation.replace).not.toHaveBeenCalled();
    expect(store.getState().userDetails.isAuthenticated).toBe(false);
  });
});
