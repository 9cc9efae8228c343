import { urlFunctions } from '../../core/display/urlFunctions';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';

const TIMEOUT = 10_000;

/**
 * Asks the authentication service for an organisation's logo and languages. False when it does not answer
 * in time or with something else than JSON: the app then starts without them.
 */
export async function fetchClientLogoConfig(
  request: { url: string } | { dbpointer: string },
): Promise<boolean> {
  try {
    const reply = await httpClient.postJson(AppSwitchDataHelper.getExternalApiUrl(), request, {
      timeout: TIMEOUT,
    });
    AppSwitchDataHelper.setClientLogoConfig(reply.json() ?? {});
    return true;
  } catch {
    return false;
  }
}

export const fetchClientLogoConfigByAddress = (webUrl = '') =>
  fetchClientLogoConfig({ url: urlFunctions.parseOrganizationUrl(webUrl) });
