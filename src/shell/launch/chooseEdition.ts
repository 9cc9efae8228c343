import { urlFunctions } from '../../core/display/urlFunctions';
import { AppSwitchDataHelper, type ClientLogoConfig } from '../../core/editions/AppSwitchDataHelper';
import { asFolder, session } from '../../core/session/session';
import { originOf } from '../../core/session/trustedOrigins';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { isThemeColor } from '../../core/theme/isThemeColor';
import { keepThemeColor } from '../../core/theme/keepThemeColor';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { fetchClientLogoConfig, fetchClientLogoConfigByAddress, findClient } from './clientConfiguration';
import { trustedEdition } from './trustedEdition';

const { keys } = StorageHelper;
const APP_SWITCH = '/appswitch/';
const DEFAULT_THEME = 'Korval';

interface Start {
  isSwitched: boolean;
  /** False when the storage could not be read: its data may still be intact, and must not be overwritten. */
  maySave: boolean;
  initialUrl: string | null;
}

const isSame = (one?: string | null, other?: string | null) =>
  Boolean(one && other) && String(one).toLowerCase() === String(other).toLowerCase();

/**
 * Whether the organisation can be found at its new web address, which may be mistyped in the service's
 * record. Every start asks for that record by the stored address: a wrong one would never find it.
 */
const isFoundAt = async (address?: string, organisation?: string | null) =>
  isSame((await findClient(address))?.dbPointer, organisation);

/** Takes the sign-in page along to the organisation's new web address. */
async function moveSignInPage(from?: string, to?: string, organisation?: string | null) {
  const page = await StorageHelper.getItemOrNull<string>(keys.keyOrganizationUrl);
  if (!page) return;
  // Somebody may have chosen another organisation's page since.
  const owner = page === from ? organisation : (await findClient(page))?.dbPointer;
  if (!owner || isSame(owner, organisation)) await StorageHelper.setItem(keys.keyOrganizationUrl, to);
}

/** Takes over where the organisation's servers are now: they may have moved since its edition was stored. */
async function followServers(client: ClientLogoConfig) {
  const { clientUrl, dbPointer, serverUrl, whiteLabeledAppConfigs } = client;
  const stored = AppSwitchDataHelper.getWhiteLabelAppConfig();
  // Its web address may lead to another organisation by now, or be shared with one.
  if (dbPointer && stored.DBPOINTER && !isSame(dbPointer, stored.DBPOINTER)) return;
  const { SERVER, WEBURL, PELISANDURL, PELISANDWEBURL } = whiteLabeledAppConfigs ?? {};
  const named = { SERVER: serverUrl || SERVER, WEBURL: clientUrl || WEBURL, PELISANDURL, PELISANDWEBURL };
  const moved = Object.entries(named).filter(([key, url]) => originOf(url) && url !== stored[key]);
  if (moved.length === 0) return;
  const present = { ...stored, ...Object.fromEntries(moved) };
  const organisation = stored.DBPOINTER || dbPointer;
  const [oldPage, newPage] = [stored.WEBURL, present.WEBURL].map(urlFunctions.parseOrganizationUrl);
  if (newPage !== oldPage) {
    if (await isFoundAt(present.WEBURL, organisation)) await moveSignInPage(oldPage, newPage, organisation);
    else present.WEBURL = stored.WEBURL;
  }
  await AppSwitchDataHelper.saveWhiteLabelAppConfig(present);
  const [from, to] = [stored.SERVER, present.SERVER].map(asFolder);
  // Without a server of its own, people stay signed in at the one that the authentication service has named.
  const { ISSPECIFIC, IN_APP_INTEGRATION } = { ...buildSettings, ...stored };
  const hasOwnServer = ISSPECIFIC === 'true' || IN_APP_INTEGRATION === 'true';
  if (!hasOwnServer || !organisation || !from || from === to) return;
  // The start doesn't wait for the database.
  void import('../../core/offline/moveAddresses')
    .then(({ moveAddresses }) => moveAddresses(organisation, from, to))
    .catch(() => undefined);
}

async function switchedStart(initialUrl: string | null): Promise<Start | null> {
  const configuration = await StorageHelper.getItemPromise(keys.keyWhiteLabelAppConfig);
  if (!configuration) return null;
  AppSwitchDataHelper.setWhiteLabelAppConfig(configuration);
  const { WEBURL } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  await followServers(await fetchClientLogoConfigByAddress(WEBURL));
  return { isSwitched: true, maySave: true, initialUrl };
}

/** Starts with the edition configuration that a link brings; null when it is not usable or not trusted. */
async function startFromSwitchLink(url: string): Promise<Start | null> {
  const asked = AppSwitchDataHelper.decodeAppSwitchPayload(url.split(APP_SWITCH)[1]);
  if (!asked) return null;
  const client = await findClient(asked.WEBURL);
  const configuration = trustedEdition(asked, client);
  if (!client || !configuration) return null;
  AppSwitchDataHelper.setClientLogoConfig(client);
  await keepThemeColor(client.themeColor);
  await AppSwitchDataHelper.saveWhiteLabelAppConfig(configuration);
  await StorageHelper.setItem(
    keys.keyOrganizationUrl,
    urlFunctions.parseOrganizationUrl(configuration.WEBURL ?? ''),
  );
  return { isSwitched: true, maySave: true, initialUrl: null };
}

async function findStart(): Promise<Start> {
  const url = await links.getLaunchUrl().catch(() => null);
  const initialUrl = url && url !== 'null' ? url : null;
  const ownEdition: Start = { isSwitched: false, maySave: true, initialUrl };
  try {
    if (await StorageHelper.getItemPromise(keys.keyIsSwitchedFromWhiteLabelApp)) {
      return (await switchedStart(initialUrl)) ?? ownEdition;
    }
    if (await StorageHelper.getItemPromise(keys.keyAppLoadedInDefaultFlow)) return ownEdition;
  } catch {
    return { ...ownEdition, maySave: false };
  }
  if (!initialUrl?.includes(APP_SWITCH)) return ownEdition;
  return (await startFromSwitchLink(initialUrl)) ?? { ...ownEdition, initialUrl: null };
}

async function restoreOrganizationColor() {
  const color = await StorageHelper.getItemOrNull(keys.keyOrganizationTheme);
  if (isThemeColor(color)) session.setThemeColor(color);
}

/** Decides which edition the app runs as, and sets its theme. Returns the link that the app has to follow. */
export async function chooseEdition(): Promise<string | null> {
  const dbpointer = session.getDbPointer();
  if (dbpointer) void fetchClientLogoConfig({ dbpointer });
  const start = await findStart();
  // Only after `findStart`: a link that brings an edition also stores its colour.
  await restoreOrganizationColor();

  let themeName = buildSettings.THEME_NAME || DEFAULT_THEME;
  if (start.isSwitched) {
    await AppSwitchDataHelper.setAppSwitchStatus(true);
    themeName = AppSwitchDataHelper.getWhiteLabelAppConfig().THEME_NAME || themeName;
  } else if (start.maySave) {
    await AppSwitchDataHelper.setAppSwitchStatus(false);
    await AppSwitchDataHelper.saveAppLoadedInDefaultFlow(true);
    await AppSwitchDataHelper.saveWhiteLabelAppConfig({ ...buildSettings });
  } else {
    AppSwitchDataHelper.setWhiteLabelAppConfig({ ...buildSettings });
  }
  CurrentTheme.ThemeName(themeName);
  return start.initialUrl;
}
