import { AppHelper } from '../../../core/AppHelper';
import { editionSetting } from '../../../core/editions/editionConfiguration';
import { parseJson } from '../../../core/lib/parseJson';
import { readRecords } from '../../../core/lib/readValues';
import { MethodTypes } from '../../../core/requests/AjaxCaller';
import { httpClient } from '../../../core/requests/httpClient';
import { getJson } from '../../../core/requests/request';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { LearningPartner } from '../../../modules/lists/ExploreModulesDataHelper';

/** A provider in the list that some editions maintain by hand. */
export interface PartnerTile {
  /** The position in the list, not an id of the server. */
  partnerId: number;
  imageUrl?: string;
  backgroundColor?: string;
  searchString?: string;
  /** A web page, opened instead of the search. */
  navigateUrl?: string;
  canOpenInAppBrowser?: boolean;
}

interface Partners<Partner> {
  partners: Partner[];
  serviceUrl: string;
}

export const hasPartnerTiles = () => AppHelper.isGaskel() || AppHelper.isKreibound();

export async function fetchLearningPartners(): Promise<Partners<LearningPartner>> {
  const user = AppHelper.getAppUser();
  const isNewSearch = user.isNLPSearchEnabled() ? ApplicationSettingsHelper.isLumettaSearchEnabled : '';
  const serviceUrl = AppHelper.getApiUrl(
    `api/analytics/getLearningPartners?isUserOnNewSearch=${isNewSearch}`,
  );
  const reply = await getJson(serviceUrl, {
    loggingEnabled: user.isLoggingEnabled(),
    logSender: 'LearningPartners',
    userName: user.userName,
    dbPointer: user.dbPointer,
  });
  return { partners: readRecords<LearningPartner>(reply), serviceUrl };
}

/** Loads the edition's own list of providers; the time in the address bypasses every cache. */
export async function fetchPartnerTiles(): Promise<Partners<PartnerTile>> {
  const serviceUrl = `${editionSetting('LEARNING_PARTNERS_URL')}?v=${Date.now()}`;
  const reply = await httpClient.request({ url: serviceUrl, method: MethodTypes.GET });
  if (!reply.ok) throw new Error(`${reply.status} ${reply.statusText}`);
  const tiles = readRecords<PartnerTile>(parseJson(reply.text));
  return { partners: tiles.map((tile, partnerId) => ({ ...tile, partnerId })), serviceUrl };
}
