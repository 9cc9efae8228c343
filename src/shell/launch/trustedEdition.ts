import type { ClientLogoConfig, EditionConfiguration } from '../../core/editions/AppSwitchDataHelper';
import { originOf, originsIn } from '../../core/session/trustedOrigins';
import { buildSettings } from '../../platform/buildSettings';

/** Values that a web view opens as a page. It ignores control characters in front of them. */
const ADDRESS = /^\W*(?:(?:https?|data|javascript|file|content):|[\\/]{2})/i;

/** Whether a value leads outside of these origins, be it one address or a list of them. */
function leadsElsewhere(value = '', origins: Set<string | null>): boolean {
  const text = value.replace(/\s/g, '');
  return [text, ...text.split(',')].some((part) => ADDRESS.test(part) && !origins.has(originOf(part)));
}

/**
 * Anybody can write a link with an edition's configuration, and people type their passwords into the app that
 * it sets up. So its server has to be the one that the authentication service names for the organisation;
 * otherwise, the result is null. Other addresses that neither the service nor the build knows are replaced by
 * the build's.
 */
export function trustedEdition(
  configuration: EditionConfiguration,
  client: ClientLogoConfig | null,
): EditionConfiguration | null {
  const server = originOf(configuration.SERVER);
  const named = [client?.serverUrl, client?.whiteLabeledAppConfigs?.SERVER].map(originOf);
  if (!server || !named.includes(server)) return null;
  const known = new Set<string | null>(originsIn(JSON.stringify([client, buildSettings])));
  const own: EditionConfiguration = buildSettings;
  return Object.fromEntries(
    Object.entries(configuration).map(([key, value]) => [
      key,
      leadsElsewhere(value, known) ? own[key] : value,
    ]),
  );
}
