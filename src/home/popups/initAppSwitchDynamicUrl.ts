import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { httpClient } from '../../core/requests/httpClient';
import { showFailure } from '../../core/showFailure';
import { buildSettings } from '../../platform/buildSettings';
import { openOutside } from '../../ui/openOutside';

const TIMEOUT = 10_000;

// Left out of the link. The platform's own app has these from its own build.
const SECRETS = [
  'STORAGE_PASS_PHRASE',
  'ENCRYPTION_KEY',
  'ENCRYPTION_IV',
  'LINK_SHORTENER_KEY',
  'REMOTE_LOG_TOKEN',
];

/** A short link to the platform's own app, which carries this edition's configuration. */
async function getShortLink(): Promise<string> {
  const { PLATFORM_WEB_URL, PLATFORM_ANDROID_ID, PLATFORM_IOS_ID, PLATFORM_IOS_STORE_ID } = buildSettings;
  const configuration = AppSwitchDataHelper.encodeAppSwitchPayload(
    Object.fromEntries(Object.entries(buildSettings).filter(([key]) => !SECRETS.includes(key))),
  );
  const url = `${buildSettings.LINK_SHORTENER_URL}?key=${encodeURIComponent(buildSettings.LINK_SHORTENER_KEY)}`;
  const body = {
    dynamicLinkInfo: {
      domainUriPrefix: PlatformHelper.isAndroid()
        ? buildSettings.LINK_PREFIX_ANDROID
        : buildSettings.LINK_PREFIX_IOS,
      link: `${PLATFORM_WEB_URL}/appswitch/${configuration}`,
      androidInfo: { androidPackageName: PLATFORM_ANDROID_ID },
      iosInfo: { iosBundleId: PLATFORM_IOS_ID, iosAppStoreId: PLATFORM_IOS_STORE_ID },
      navigationInfo: { enableForcedRedirect: true },
    },
    suffix: { option: 'SHORT' },
  };
  const reply = await httpClient.postJson(url, body, { timeout: TIMEOUT, isAnonymous: true });
  const { shortLink } = reply.ok ? (reply.json<{ shortLink?: string } | null>() ?? {}) : {};
  if (!shortLink) throw new Error(`The link was not shortened: ${reply.status}`);
  return shortLink;
}

/** Opens the platform's own app, set up for the same organisation. */
export async function initAppSwitchDynamicUrl(): Promise<void> {
  try {
    if (await openOutside(await getShortLink())) return;
  } catch {
    // The failure is shown below, as for a link that can't be opened.
  }
  showFailure(CurrentLanguage.Language.common.appSwitchModal.errorGettingShortLink);
}
