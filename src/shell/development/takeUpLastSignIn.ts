import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { MicroServiceUtil } from '../../core/services/MicroServiceUtil';
import { StorageHelper } from '../../core/storage/StorageHelper';

const read = async (key: string) => parseJson(await StorageHelper.getItemOrNull(key));

/** Signs in as the last user of this device, so that uploads and the like work in the gallery. */
export async function takeUpLastSignIn() {
  const { keyAuthResponse, keyAuthUrl } = StorageHelper.keys;
  const [answer, authUrl] = await Promise.all([read(keyAuthResponse), read(keyAuthUrl)]);
  if (!answer?.accessToken) return;
  AppHelper.createAuthenticatedUserFromServerResponse(answer);
  AppHelper.setApiUrl(authUrl);
  AppHelper.storeUserToken(answer.accessToken);
  MicroServiceUtil.setMicroServiceApis(answer.msvcConfig);
}
