import { AppHelper } from '../../core/AppHelper';
import { withoutNulls } from '../../core/editions/AppSwitchDataHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { keepThemeColor } from '../../core/theme/keepThemeColor';
import type { OrganizationLogin } from '../types';
import { getLogoConfigRequest } from './getLogoConfigRequest';

const { keys } = StorageHelper;
const RESTART_PAUSE = 500;

/**
 * Turns the app into an organisation's edition: it starts anew as that. Rejects when no organisation with an
 * edition is at the address; a known one is remembered all the same, and its sign-in page opens next time. Whoever
 * has left by the time of the answer keeps the app as it is.
 */
export async function installOrganization(address: string, isWanted: () => boolean) {
  const url = AppHelper.parseOrganizationUrl(address);
  const organization: OrganizationLogin | null = JSON.parse(await getLogoConfigRequest({ url }));
  if (!isWanted()) return;
  if (!organization) throw new Error('The service knows no such organisation');
  const { clientIdentifier, themeColor, whiteLabeledAppConfigs } = organization;
  if (clientIdentifier) AppHelper.setOrganizationDbPointer(clientIdentifier);
  await StorageHelper.setItemPromise(keys.keyOrganizationUrl, url);
  if (!whiteLabeledAppConfigs) throw new Error('This organisation has no edition');

  const configuration = {
    ...withoutNulls(whiteLabeledAppConfigs),
    // What the service leaves out here may stand among the edition's own settings.
    ...withoutNulls({
      WEBURL: organization.clientUrl,
      SERVER: organization.serverUrl,
      DBPOINTER: organization.dbPointer,
      AUTH_MANAGER_TYPE: organization.authManager,
    }),
  };
  // Kept with the edition, it spares the app a second restart.
  await keepThemeColor(themeColor);
  await StorageHelper.setItemPromise(keys.keyWhiteLabelAppConfig, configuration);
  // The next start believes this marker: everything it stands for has to be there.
  await StorageHelper.setItemPromise(keys.keyIsSwitchedFromWhiteLabelApp, configuration);
  setTimeout(() => LocalesHelper.reloadJSContext(), RESTART_PAUSE);
}
