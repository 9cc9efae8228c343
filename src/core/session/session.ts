import { buildSettings } from '../../platform/buildSettings';
import { editionConfiguration, editionSetting } from '../editions/editionConfiguration';
import { httpClient } from '../requests/httpClient';
import { MicroServiceUtil } from '../services/MicroServiceUtil';
import { baseUrl, modularMonolithUrl } from '../services/modularRouting';
import { sessionConstants } from './constants';
import { executeInSequence } from './executeInSequence';
import { originOf, originsOfSettings } from './trustedOrigins';
import type { AppUser, AuthServiceAnswer } from './types';

const state = {
  user: null as AppUser | null,
  apiUrl: '',
  webUrl: '',
  liveApiUrl: '',
  liveWebUrl: '',
  isOnline: true,
  isTokenAwaited: false,
  token: '',
  organizationDbPointer: null as string | null,
  themeColor: null as string | null,
  moocProviders: null as any[] | null,
  skillScores: null as any[] | null,
  liveEventsUrl: '',
  isUpdatePending: false,
};

const connectionListeners = new Set<() => void>();

/** The session that requests belong to, and whose it is. */
const current = { isOpen: false, owner: null as AppUser | null, end: new AbortController() };

function endSession() {
  const { end } = current;
  Object.assign(current, { owner: null, end: new AbortController() });
  end.abort();
}

/** Each organisation has user names of its own. */
const isSamePerson = (one: AppUser, other: AppUser | null) =>
  one.userName === other?.userName && one.dbPointer === other?.dbPointer;

/** Paths are appended to these addresses, which people write with and without their last "/". */
const asFolder = (url?: string | null) => (url ? url.replace(/\/*$/, '/') : '');

let settingsOrigins: { user: AppUser | null; origins: Set<string> } = { user: null, origins: new Set() };

export const session = {
  ...sessionConstants,
  executeInSequence,

  /** Null until somebody has signed in: what may run before that asks with `?.`. */
  getAppUser: () => state.user as AppUser,
  setAppUser(user: AppUser | null) {
    // These were fetched for one person's organisation and say nothing about the next one's.
    if (user !== state.user)
      Object.assign(state, { moocProviders: null, skillScores: null, liveEventsUrl: '' });
    state.user = user;
    // Somebody may sign in in place of a person who never left.
    if (current.owner && !isSamePerson(current.owner, user)) endSession();
    current.owner = user;
  },

  /**
   * Aborted as soon as the session that is open now has ended; never for what is asked outside of one. Whatever is
   * kept outside of a screen and waits for a reply has to let go then.
   */
  getSessionEnd: (): AbortSignal => (current.isOpen ? current.end : new AbortController()).signal,
  /** Somebody is at the login screen: what is asked from now on belongs to the sign-in, not to a session before it. */
  prepareSignIn() {
    current.isOpen = false;
  },

  storeUserToken(token: string) {
    state.token = token;
    state.isTokenAwaited = false;
    current.isOpen = token !== '';
    if (token) httpClient.defaults.headers['Access-Token'] = token;
    else delete httpClient.defaults.headers['Access-Token'];
  },
  retrieveUserToken: () => state.token,
  /** Nothing in memory may let anyone back in; the user object stays for the screens still open. */
  forgetUserToken() {
    session.storeUserToken('');
    endSession();
  },

  /** Who came in without a network works as if offline until a sign-in brings a token. */
  awaitUserToken() {
    state.isTokenAwaited = state.token === '';
    current.isOpen = true;
  },
  isTokenAwaited: () => state.isTokenAwaited,

  getOnlineStatus: () => state.isOnline && !state.isTokenAwaited,
  setOnlineStatus(isOnline: boolean) {
    if (state.isOnline === isOnline) return;
    state.isOnline = isOnline;
    for (const tell of [...connectionListeners]) tell();
  },
  /** Called when the connection goes or comes back; the result ends it. */
  subscribeToConnection(listener: () => void) {
    connectionListeners.add(listener);
    return () => {
      connectionListeners.delete(listener);
    };
  },

  getDbPointer: () => editionSetting('DBPOINTER'),
  setOrganizationDbPointer(dbPointer: string | null) {
    state.organizationDbPointer = dbPointer;
  },
  getOrganizationDbPointer: () => state.organizationDbPointer,

  getAuthManagerType: () =>
    session.isEncryptionEnabled()
      ? sessionConstants.AuthManager.LOGIN_WITH_ENCRYPTION
      : sessionConstants.AuthManager.NORMAL,
  /** An organisation that was switched in names its kind of sign-in instead. */
  isEncryptionEnabled: () =>
    editionSetting('ENCRYPT_PASSWORDS') === 'true' ||
    Number(editionConfiguration().AUTH_MANAGER_TYPE) === sessionConstants.AuthManager.LOGIN_WITH_ENCRYPTION,
  isSpecific: () => editionSetting('ISSPECIFIC') === 'true',
  getPelisandApiToken: () => buildSettings.PELISAND_API_TOKEN,

  setApiUrl(answer?: AuthServiceAnswer | null) {
    const own = editionConfiguration();
    const source = session.isSpecific()
      ? {
          apiUrl: own.SERVER,
          webUrl: own.WEBURL,
          pelisandUrl: own.PELISANDURL,
          pelisandWebUrl: own.PELISANDWEBURL,
        }
      : (answer ?? {});
    state.apiUrl = asFolder(source.apiUrl);
    state.webUrl = asFolder(source.webUrl);
    state.liveApiUrl = asFolder(source.pelisandUrl);
    state.liveWebUrl = asFolder(source.pelisandWebUrl);
  },
  getServerUrl: () => state.apiUrl,
  getApiUrl: (path: string) => baseUrl(state.apiUrl, path),
  getModularMonolithApiUrl: (path: string) => modularMonolithUrl(state.apiUrl) + path,
  getLiveApiUrl: (path: string) => state.liveApiUrl + path,
  getPelisandWebUrl: () => state.liveWebUrl,

  get MicroServiceTypes() {
    return MicroServiceUtil.MicroServiceApis ?? {};
  },
  /** Exactly one "/" where base and path meet, however they are written. */
  getMicroServiceUrl: (base: string | undefined, path: string) =>
    `${String(base ?? '').replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`,

  /** The access token travels only to servers that were named at sign-in. */
  isTrustedUrl(url: string) {
    const origin = originOf(url);
    if (!origin) return false;
    const named = [
      state.apiUrl,
      state.webUrl,
      state.liveApiUrl,
      state.liveWebUrl,
      buildSettings.ADAPTIVE_ASSESSMENT_API_URL,
      buildSettings.HEILAIND_ALERTS_API_URL,
      buildSettings.SKILL_SCORING_URL,
    ];
    const services = Object.values(MicroServiceUtil.MicroServiceApis ?? {});
    if ([...named, ...services].some((address) => originOf(address) === origin)) return true;
    if (settingsOrigins.user !== state.user) {
      settingsOrigins = { user: state.user, origins: originsOfSettings(state.user) };
    }
    return settingsOrigins.origins.has(origin);
  },

  storeMoocProviders(providers: any[] | null) {
    state.moocProviders = providers;
  },
  getMoocProviders: () => state.moocProviders,
  setSkillScores(scores: any[] | null) {
    state.skillScores = scores;
  },
  getSkillScores: () => state.skillScores,
  setLiveEventsUrl(url: string) {
    state.liveEventsUrl = url;
  },
  getLiveEventsUrl: () => state.liveEventsUrl,
  setThemeColor(color: string | null) {
    state.themeColor = color;
  },
  getThemeColor: () => state.themeColor,
  setCodePushAvailability(isPending: boolean) {
    state.isUpdatePending = isPending;
  },
  getCodePushAvailability: () => state.isUpdatePending,
};
