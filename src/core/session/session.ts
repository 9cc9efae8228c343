import { buildSettings } from '../../platform/buildSettings';
import { editionConfiguration, editionSetting } from '../editions/editionConfiguration';
import { sessionHeaders } from '../requests/sessionHeaders';
import { MicroServiceUtil } from '../services/MicroServiceUtil';
import { baseUrl, forgetMovedPaths, modularMonolithUrl } from '../services/modularRouting';
import { TelemetryHeaderHelper } from '../telemetry/TelemetryHeaderHelper';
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

/** The session that requests belong to, and its user. */
const current = { isOpen: false, owner: null as AppUser | null, end: new AbortController() };

function endSession() {
  const { end } = current;
  Object.assign(current, { owner: null, end: new AbortController() });
  end.abort();
}

/** User names are unique only within an organisation. */
export const isSamePerson = (one: AppUser, other: AppUser | null) =>
  one.userName === other?.userName && one.dbPointer === other?.dbPointer;

/** Paths are appended to these addresses, which settings have with and without a "/" at the end. */
export const asFolder = (url?: string | null) => (url ? url.replace(/\/*$/, '/') : '');

let settingsOrigins: { user: AppUser | null; origins: Set<string> } = { user: null, origins: new Set() };

/**
 * A value in the path that leads out of its place, such as "../../team/deleteTeam/3": `URL` and servers follow it,
 * encoded or not, so the address would carry out another request.
 */
const ESCAPING = /^[^?#]*(?:[/\\]|%2f|%5c)(?:\.|%2e){2}/i;

export const session = {
  ...sessionConstants,
  executeInSequence,

  /** Null until somebody has signed in: code that may run earlier uses `?.`. */
  getAppUser: () => state.user as AppUser,
  setAppUser(user: AppUser | null) {
    // Loaded for the previous user's organisation, and wrong for another one.
    if (user !== state.user)
      Object.assign(state, { moocProviders: null, skillScores: null, liveEventsUrl: '' });
    state.user = user;
    // Another person signs in although nobody has logged out: the old session ends now.
    if (current.owner && !isSamePerson(current.owner, user)) endSession();
    current.owner = user;
  },

  /**
   * Aborted when the current session ends; never for requests made outside of one. Code outside of screens
   * that waits for a reply has to stop then.
   */
  getSessionEnd: (): AbortSignal => (current.isOpen ? current.end : new AbortController()).signal,
  /** The login screen is open: requests from now on belong to the sign-in, not to an old session. */
  prepareSignIn() {
    current.isOpen = false;
  },

  storeUserToken(token: string) {
    state.token = token;
    state.isTokenAwaited = false;
    current.isOpen = token !== '';
    if (token) sessionHeaders['Access-Token'] = token;
    else delete sessionHeaders['Access-Token'];
  },
  retrieveUserToken: () => state.token,
  /** Nothing in memory may let anyone back in. The user object stays, because open screens read it. */
  forgetUserToken() {
    session.storeUserToken('');
    // The telemetry id names the user, and the next requests may go to another organisation's server.
    TelemetryHeaderHelper.setTelemetryContext({ telemetrySessionId: '' });
    endSession();
  },

  /** After a sign-in without a network there is no token: until one comes, the app works as if offline. */
  awaitUserToken() {
    state.isTokenAwaited = state.token === '';
    current.isOpen = true;
  },
  isTokenAwaited: () => state.isTokenAwaited,

  getOnlineStatus: () => state.isOnline && !state.isTokenAwaited,
  setOnlineStatus(isOnline: boolean) {
    if (state.isOnline === isOnline) return;
    state.isOnline = isOnline;
    for (const listener of [...connectionListeners]) listener();
  },
  /** Calls the listener when the connection is lost or comes back. Returns the function that unsubscribes. */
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
  /** The configuration of a switched-in organisation has AUTH_MANAGER_TYPE in place of ENCRYPT_PASSWORDS. */
  isEncryptionEnabled: () =>
    editionSetting('ENCRYPT_PASSWORDS') === 'true' ||
    Number(editionConfiguration().AUTH_MANAGER_TYPE) === sessionConstants.AuthManager.LOGIN_WITH_ENCRYPTION,
  isSpecific: () => editionSetting('ISSPECIFIC') === 'true',
  getPelisandApiToken: () => buildSettings.PELISAND_API_TOKEN,

  setApiUrl(answer?: AuthServiceAnswer | null) {
    const own = editionConfiguration();
    // An app within a host app asks no service for its servers, either.
    const hasOwnServers = session.isSpecific() || editionSetting('IN_APP_INTEGRATION') === 'true';
    const source = hasOwnServers
      ? {
          apiUrl: own.SERVER,
          webUrl: own.WEBURL,
          pelisandUrl: own.PELISANDURL,
          pelisandWebUrl: own.PELISANDWEBURL,
        }
      : (answer ?? {});
    const last = state.apiUrl;
    state.apiUrl = asFolder(source.apiUrl);
    state.webUrl = asFolder(source.webUrl);
    state.liveApiUrl = asFolder(source.pelisandUrl);
    state.liveWebUrl = asFolder(source.pelisandWebUrl);
    if (state.apiUrl !== last) forgetMovedPaths();
    // A link may have named this server while somebody was signed in at the last one: their session ends.
    if (last && session.getServerOrigin() !== originOf(last)) session.forgetUserToken();
  },
  getServerUrl: () => state.apiUrl,
  getServerOrigin: () => originOf(state.apiUrl),
  /**
   * Whether something on this device is meant for the present server, by the origin that was stored with it.
   * Another organisation's server may know people with the same names. Earlier versions stored no origin.
   */
  isPresentServer: (origin?: string | null) =>
    (origin ?? session.getServerOrigin()) === session.getServerOrigin(),
  getApiUrl: (path: string) => baseUrl(state.apiUrl, path.replace(/^\/+/, '')),
  getModularMonolithApiUrl: (path: string) => modularMonolithUrl(state.apiUrl) + path,
  getLiveApiUrl: (path: string) => state.liveApiUrl + path,
  getPelisandWebUrl: () => state.liveWebUrl,

  get MicroServiceTypes() {
    return MicroServiceUtil.MicroServiceApis ?? {};
  },
  /** Joins base and path with exactly one "/". */
  getMicroServiceUrl: (base: string | undefined, path: string) =>
    `${String(base ?? '').replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`,

  /** Whether an address may get the access token: only servers named at sign-in do. */
  isTrustedUrl(url: string) {
    const origin = originOf(url);
    // `URL` ignores tabs and line breaks.
    if (!origin || ESCAPING.test(url.replace(/[\t\n\r]/g, ''))) return false;
    const named = [
      state.apiUrl,
      state.webUrl,
      state.liveApiUrl,
      state.liveWebUrl,
      buildSettings.ADAPTIVE_ASSESSMENT_API_URL,
      buildSettings.HEILAIND_ALERTS_API_URL,
      buildSettings.SKILL_SCORING_URL,
      editionSetting('COURSE_COLLECTIONS_URL'),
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
