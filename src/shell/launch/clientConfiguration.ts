import { urlFunctions } from '../../core/display/urlFunctions';
import { AppSwitchDataHelper, type ClientLogoConfig } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';

const TIMEOUT = 10_000;

type Question = { url: string } | { dbpointer: string };

const ask = (question: Question) =>
  httpClient.postJson(AppSwitchDataHelper.getExternalApiUrl(), question, { timeout: TIMEOUT });

const byAddress = (webUrl = ''): Question => ({ url: urlFunctions.parseOrganizationUrl(webUrl) });

/**
 * Asks the authentication service for an organisation's logo, languages and servers. If it does not answer in time, or
 * not with JSON, the app starts without them.
 */
export async function fetchClientLogoConfig(question: Question): Promise<ClientLogoConfig> {
  try {
    const client = (await ask(question)).json<ClientLogoConfig | null>() ?? {};
    AppSwitchDataHelper.setClientLogoConfig(client);
    return client;
  } catch {
    return {};
  }
}

export const fetchClientLogoConfigByAddress = (webUrl?: string) => fetchClientLogoConfig(byAddress(webUrl));

/** What the authentication service knows of the organisation at an address; null without an answer. */
export async function findClient(webUrl?: string): Promise<ClientLogoConfig | null> {
  const reply = await ask(byAddress(webUrl)).catch(() => null);
  try {
    return reply?.ok ? reply.json<ClientLogoConfig>() : null;
  } catch {
    return null;
  }
}
