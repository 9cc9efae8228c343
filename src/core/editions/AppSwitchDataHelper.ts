import { buildSettings } from '../../platform/buildSettings';
import { PlatformHelper } from '../device/PlatformHelper';
import { parseJson } from '../lib/parseJson';
import { sessionConstants } from '../session/constants';
import { StorageHelper } from '../storage/StorageHelper';

/** The settings of an edition by key, all of them texts; "true" means on. */
export type EditionConfiguration = Record<string, string | undefined>;

/** Servers and storage may hold null for a value that is not set; the app expects a missing field. */
export const withoutNulls = (configuration: Record<string, any>): EditionConfiguration =>
  Object.fromEntries(Object.entries(configuration).filter(([, value]) => (value ?? null) !== null));

/**
 * Links and servers may bring numbers and the like, and code that expects strings would fail on them at every
 * start. `false` becomes "", because for some settings any other string counts as on.
 */
const asTexts = (configuration: Record<string, any>): EditionConfiguration =>
  Object.fromEntries(
    Object.entries(withoutNulls(configuration)).map(([key, value]) => [key, String(value || '')]),
  );

/** What the authentication service says about an organisation before anyone signs in. */
export interface ClientLogoConfig {
  toplogo?: string;
  themeColor?: string;
  dbPointer?: string | null;
  /** The organisation's main server. */
  serverUrl?: string | null;
  /** The organisation's web address. */
  clientUrl?: string | null;
  languages?: string[] | null;
  /** The build settings of the organisation's own edition. */
  whiteLabeledAppConfigs?: EditionConfiguration | null;
}

const NO_KEY = '0';

const state = {
  configuration: {} as EditionConfiguration,
  clientLogo: {} as ClientLogoConfig,
  isSwitched: false,
};

const { keys } = StorageHelper;

/** The configuration of the edition that runs, and what the app knows of its client. */
export const AppSwitchDataHelper = {
  EncryptionConstants: sessionConstants.EncryptionConstants,

  getWhiteLabelAppConfig: () => state.configuration,
  setWhiteLabelAppConfig(configuration: EditionConfiguration) {
    state.configuration = asTexts(configuration);
  },
  saveWhiteLabelAppConfig(configuration: EditionConfiguration) {
    state.configuration = asTexts(configuration);
    return StorageHelper.setItem(keys.keyWhiteLabelAppConfig, state.configuration);
  },

  getClientLogoConfig: () => state.clientLogo,
  setClientLogoConfig(config: ClientLogoConfig) {
    state.clientLogo = config;
  },
  saveClientLogoConfig(config: ClientLogoConfig) {
    state.clientLogo = config;
    return StorageHelper.setItem(keys.keyClientLogoConfig, config);
  },

  getIsSwitchedFromWhiteLabelApp: () => state.isSwitched,
  setAppSwitchStatus(isSwitched: boolean) {
    state.isSwitched = isSwitched;
    return AppSwitchDataHelper.saveIsSwitchedFromWhiteLabelApp(isSwitched);
  },
  saveIsSwitchedFromWhiteLabelApp: (isSwitched: boolean) =>
    StorageHelper.setItem(keys.keyIsSwitchedFromWhiteLabelApp, isSwitched),
  saveAppLoadedInDefaultFlow: (isDefault: boolean) =>
    StorageHelper.setItem(keys.keyAppLoadedInDefaultFlow, isDefault),

  getAndroidCodePushKey: () => state.configuration.AD_KEY || NO_KEY,
  getiOSCodePushKey: () => state.configuration.I_KEY || NO_KEY,
  getCodePushDeploymentKey: () =>
    PlatformHelper.isiOS()
      ? AppSwitchDataHelper.getiOSCodePushKey()
      : AppSwitchDataHelper.getAndroidCodePushKey(),

  getExternalApiUrl: () => `${buildSettings.AUTH_SERVICE_URL}/v1/realmdiscovery/client/`,

  encodeAppSwitchPayload(configuration: EditionConfiguration): string {
    const { KEY, IV } = AppSwitchDataHelper.EncryptionConstants;
    return StorageHelper.getEncryptedValue(KEY, IV, JSON.stringify(configuration));
  },

  /** Null for a payload without a configuration: an edition without servers must not take over. */
  decodeAppSwitchPayload(payload: string): EditionConfiguration | null {
    const { KEY, IV } = AppSwitchDataHelper.EncryptionConstants;
    try {
      const text = payload.includes('%') ? decodeURIComponent(payload) : payload;
      const decoded = parseJson(StorageHelper.getDecryptedValue(KEY, IV, text));
      const isMap = typeof decoded === 'object' && decoded !== null && !Array.isArray(decoded);
      return isMap && Object.keys(decoded).length > 0 ? asTexts(decoded) : null;
    } catch {
      return null;
    }
  },
};
