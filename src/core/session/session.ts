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
  },

  storeUserToken(token: string) {
    state.token = token;
    state.isTokenAwaited = false;
    if (token) httpClient.defaults.headers['Access-Token'] = token;
    else delete httpClient.defaults.headers['Access-Token'];
  },
  retrieveUserToken: () => state.token,
  /** Nothing in memory may let anyone back in; the user object stays for the screens still open. */
  forgetUserToken() {
    session.storeUserToken('');
  },

  /** Who came in without a network works as if offline until a sign-in brings a token. */
  awaitUserToken() {
    state.isTokenAwaited = state.token === '';
  },
  isTokenAwaited: () => state.isTokenAwaited,

  getOnlineStatus: () => state.isOnline && !state.isTokenAwaited,
  setOnlineStatus(isOnline: boolean) {
    state.isOnline = isOnline;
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
    state.apiUrl = source.apiUrl ?? '';
    state.webUrl = source.webUrl ?? '';
    state.liveApiUrl = source.pelisandUrl ?? '';
    state.liveWebUrl = source.pelisandWebUrl ?? '';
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
