import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { httpClient } from '../../core/requests/httpClient';
import { buildSettings } from '../../platform/buildSettings';
import { deviceInfo } from '../../platform/device';
import { links } from '../../platform/links';
import { AppAlert } from '../../ui/dialogs/AppAlert';

/** How long the login form waits for this file at most, in milliseconds. */
const TIMEOUT = 3000;

interface AppData {
  reviewIOSVersion?: Record<string, { ios?: string; android?: string }>;
  appVersion?: Record<string, { ios?: string; android?: string }>;
}

/**
 * Which versions are in the app stores, and which are under review there. Empty if the file cannot be read.
 */
export async function fetchAppData(): Promise<AppData> {
  try {
    const reply = await httpClient.request({
      url: `${buildSettings.ASSET_STORE_URL}/clientcontents/appdata/appdata.json?v=${Date.now()}`,
      timeout: TIMEOUT,
    });
    return (reply.ok && reply.json<AppData | null>()) || {};
  } catch {
    return {};
  }
}

/** Empty in browsers, which get the app from no store. */
const versionOf = (versions: AppData['appVersion'], link = '') =>
  (!deviceInfo.isBrowser && versions?.[link]?.[PlatformHelper.isiOS() ? 'ios' : 'android']) || '';

/** Whether the app store is reviewing this very build. Reviewers get the plain login form. */
export function isReviewVersion({ reviewIOSVersion }: AppData): boolean {
  const { APP_LINK_URL, VERSION } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  const reviewed = versionOf(reviewIOSVersion, APP_LINK_URL);
  return reviewed !== '' && reviewed === VERSION;
}

function storePage(): string {
  if (PlatformHelper.isiOS() || AppHelper.isGaskel()) return buildSettings.APPSTORE_URL;
  if (AppHelper.isNajei()) return buildSettings.DOWNLOAD_PAGE_URL;
  return `https://play.google.com/store/apps/details?id=${buildSettings.APP_ID}`;
}

let isStoreVersionAnnounced = false;

/** Says once that the app store has another version. */
export function checkForLatestStoreVersionUpdate({ appVersion }: AppData) {
  const inStore = versionOf(appVersion, buildSettings.APP_LINK_URL);
  if (inStore === '' || inStore === buildSettings.VERSION || isStoreVersionAnnounced) return;
  isStoreVersionAnnounced = true;
  const { common, login } = CurrentLanguage.Language;
  AppAlert.show({
    title: common.infoText,
    message: login.newVersion,
    neutralText: common.update,
    onNeutral: () => void links.open(storePage()),
  });
}
