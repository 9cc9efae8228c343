import { AppHelper } from '../../core/AppHelper';
import { withoutNulls } from '../../core/editions/AppSwitchDataHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { keepThemeColor } from '../../core/theme/keepThemeColor';
import { removeRefreshToken } from '../refreshToken';
import { fetchOrganization } from './fetchOrganization';

const { keys } = StorageHelper;
const RESTART_PAUSE = 500;

/**
 * Restarts the app with the sign-in page of the organisation at this address, and as its edition if it has one.
 * Rejects if the answer names no organisation; the address is stored even then, and the next start asks again.
 * Does nothing if `isWanted` is false when the reply comes.
 */
export async function installOrganization(address: string, isWanted: () => boolean) {
  const url = AppHelper.parseOrganizationUrl(address);
  const organization = await fetchOrganization(url);
  if (!isWanted()) return;
  // A session that ran out has left its token. The next start would sign that person in, at this organisation.
  removeRefreshToken();
  const { clientIdentifier, themeColor, whiteLabeledAppConfigs } = organization;
  if (clientIdentifier) AppHelper.setOrganizationDbPointer(clientIdentifier);
  await StorageHelper.setItemPromise(keys.keyOrganizationUrl, url);
  if (!whiteLabeledAppConfigs && !clientIdentifier) throw new Error('The answer names no organisation');
  // Store the colour now: otherwise, the restarted app would find a new one and restart again.
  await keepThemeColor(themeColor);
  if (whiteLabeledAppConfigs) {
    const configuration = {
      ...withoutNulls(whiteLabeledAppConfigs),
      // Nulls are left out: they would overwrite what the edition's own settings say.
      ...withoutNulls({
        WEBURL: organization.clientUrl,
        SERVER: organization.serverUrl,
        DBPOINTER: organization.dbPointer,
        AUTH_MANAGER_TYPE: organization.authManager,
      }),
    };
    await StorageHelper.setItemPromise(keys.keyWhiteLabelAppConfig, configuration);
    // Written last: the next start relies on this marker and on everything stored before it.
    await StorageHelper.setItemPromise(keys.keyIsSwitchedFromWhiteLabelApp, configuration);
  }
  setTimeout(() => LocalesHelper.reloadJSContext(), RESTART_PAUSE);
}
