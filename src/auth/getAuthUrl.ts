import { AppHelper } from '../core/AppHelper';
import { httpClient } from '../core/requests/httpClient';
import { exceptPages } from '../core/requests/transport';
import { originOf } from '../core/session/trustedOrigins';
import type { AuthServiceAnswer } from '../core/session/types';
import { StorageHelper } from '../core/storage/StorageHelper';
import { removeRefreshToken } from './refreshToken';
import { readStoredJson } from './storedJson';
import type { SignInFailure, SignInRequest } from './types';

const { keyAuthUrl } = StorageHelper.keys;
/** The failure code for a user, token or organisation that the service doesn’t know. */
export const NOT_KNOWN = 1;

/** What the authentication service needs to find the tenant. */
function questionOf({ clientIdentifier, stringParameter, forgotPasswordString, ...params }: SignInRequest) {
  if (clientIdentifier) return { clientIdentifier };
  if (stringParameter) return { stringParameter };
  if (forgotPasswordString) return { forgotPasswordString };
  return { userName: params.username, password: params.password };
}

async function askAuthService(params: SignInRequest): Promise<AuthServiceAnswer> {
  const reply = await exceptPages(httpClient.postJson(AppHelper.getAuthUrl(), questionOf(params)));
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  const answer = reply.json<AuthServiceAnswer>();
  if (answer?.isAuthenticated === true) return answer;
  throw { failureCode: NOT_KNOWN } satisfies SignInFailure;
}

/**
 * Finds the servers of whoever signs in, and points the app to them. Rejects, and changes nothing, if
 * `isWanted` is false when the reply comes: somebody else may be signed in by then.
 */
export async function getAuthUrl(
  params: SignInRequest,
  token = '',
  isWanted: () => boolean = () => true,
): Promise<{ response: AuthServiceAnswer; token: string }> {
  if (AppHelper.isSpecific() || AppHelper.isInAppIntegration()) {
    AppHelper.setApiUrl({});
    await StorageHelper.setItem(keyAuthUrl, '{}');
    return { response: {}, token };
  }
  if (params.refreshToken) {
    AppHelper.setApiUrl((await readStoredJson(keyAuthUrl)) ?? {});
    return { response: {}, token };
  }
  const response = await askAuthService(params);
  // The next start would send the refresh token to the new server.
  const last = await readStoredJson<AuthServiceAnswer>(keyAuthUrl);
  if (!isWanted()) throw new Error('Nobody waits for these servers any more');
  if (originOf(response.apiUrl) !== originOf(last?.apiUrl)) removeRefreshToken();
  AppHelper.setApiUrl(response);
  await StorageHelper.setItem(keyAuthUrl, JSON.stringify(response));
  return { response, token };
}
