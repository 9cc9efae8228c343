import { AppHelper } from '../../core/AppHelper';
import { base64ToText } from '../../core/lib/base64';
import { parseJson } from '../../core/lib/parseJson';
import { withQuery } from '../../core/lib/withQuery';
import { httpClient } from '../../core/requests/httpClient';
import { postJson } from '../../core/requests/request';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { buildSettings } from '../../platform/buildSettings';

const STATION_FIELD_ID = 15;
const STATION_FIELD_NAME = 'Station';
const TOKEN_FILE = 'clientcontents/appdata/heilaindAwtToken.json';

interface UserField {
  fieldId: number;
  fieldName: string;
  fieldValue: string;
}

async function getStationCode(): Promise<string> {
  const users = await postJson<{ userDefinedFields?: UserField[] }[] | null>(
    AppHelper.getApiUrl('api/user/getUDFOfUsers'),
    [AppHelper.getAppUser().userId],
  );
  const fields = users?.[0]?.userDefinedFields ?? [];
  const station =
    fields.find(({ fieldId }) => fieldId === STATION_FIELD_ID) ??
    fields.find(({ fieldName }) => fieldName === STATION_FIELD_NAME);
  if (!station) throw new Error('No station');
  return station.fieldValue || '0';
}

/** False for an expired token, and for one that cannot be read. */
function isValid(token: string): boolean {
  try {
    const payload = parseJson(base64ToText(token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/')));
    if (!payload) return false;
    return !payload.exp || Date.now() < payload.exp * 1000;
  } catch {
    return false;
  }
}

/** Puts the token's parts in the usual order: the file has the header last. */
async function fetchToken(): Promise<string> {
  const reply = await httpClient.request({
    url: `${buildSettings.ASSET_STORE_URL}/${TOKEN_FILE}?v=${Date.now()}`,
  });
  if (!reply.ok) throw new Error(`The token file answered ${reply.status}`);
  const [payload, signature, header] = String(reply.json<{ awtToken?: string }>().awtToken ?? '').split('.');
  if (!payload || !signature || !header) throw new Error('No token');
  const token = [header, payload, signature].join('.');
  await StorageHelper.setItem(StorageHelper.keys.keyHelmetAdherenceToken, token);
  return token;
}

async function getToken(): Promise<string> {
  const stored = await StorageHelper.getItemOrNull(StorageHelper.keys.keyHelmetAdherenceToken);
  return typeof stored === 'string' && isValid(stored) ? stored : fetchToken();
}

/** The provider's page for the signed-in person. */
export async function findProviderPage(): Promise<string> {
  const siteid = await getStationCode();
  const authorization = await getToken();
  const query = { userid: AppHelper.getAppUser().userName, siteid, authorization };
  return withQuery(`${buildSettings.HELMET_ADHERENCE_URL}/heilaind/index.html`, query);
}
