import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { httpClient } from '../core/requests/httpClient';
import { postJson } from '../core/requests/request';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';
import { exceptPages } from '../core/requests/transport';
import { buildSettings } from '../platform/buildSettings';
import { deviceFields } from './deviceFields';
import { refuseSignIn } from './handleLoginResponse';
import { loginOperation } from './loginOperation';
import { identifyApp, startSession } from './startSession';
import type { SignInAnswer, SignInFailure, SignInRequest, SignInResult } from './types';

const CLIENT_REFUSED = 21;
const HRMS_ENDING = '/HRMS';

/** The edition whose people come from their company's HR app. */
export const isHrAppEdition = () => AppHelper.isNeitasBroking();

function accept(authResponse: SignInAnswer | null | undefined, token: string): SignInResult {
  if (authResponse?.authResult !== true) refuseSignIn(authResponse);
  startSession(authResponse);
  return { authResponse, token };
}

/** Exchanges the code of a sign-on page for a session. */
export async function validateOAuthValidation(
  { oAuthToken }: SignInRequest,
  { token }: { token: string },
): Promise<SignInResult> {
  const body = {
    authCode: oAuthToken,
    authProvider: AppHelper.authProvider,
    clientIdentifier: AppHelper.isSpecific() ? AppHelper.getDbPointer() : '',
    ...(await deviceFields()),
    redirectUri: buildSettings.OAUTH_RETURN_URL,
    uniqueID: Date.now(),
  };
  let answer: SignInAnswer;
  try {
    answer = await postJson<SignInAnswer>(AppHelper.getApiUrl('api/account/performOAuth'), body, {
      suppressEvents: true,
    });
  } catch (failure) {
    const { status } = failure as AjaxFailure;
    throw { failureCode: '', status } satisfies SignInFailure;
  }
  return accept(answer, token);
}

interface ClientTokenReply {
  status?: boolean;
  /** JSON text with the person's `userIdentifier` and `dbPointer`, or with a `message`. */
  data?: string;
}

/** Asks the company's own service whose token this is. */
async function askClient(stringParameter: string): Promise<{ userName: string; dbPointer?: string }> {
  const question = { data: stringParameter, dbPointer: AppHelper.getDbPointer() };
  const reply = await exceptPages(httpClient.postJson(AppHelper.getThirdPartySSOUrl(), question));
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  const { status, data } = reply.json<ClientTokenReply | null>() ?? {};
  const { userIdentifier, dbPointer, message = '' } = parseJson(data) ?? {};
  if (status !== true || !userIdentifier) {
    throw { failureCode: CLIENT_REFUSED, failureMessage: message } satisfies SignInFailure;
  }
  return { userName: userIdentifier, dbPointer };
}

async function askHrApp(token: string): Promise<{ userName: string; dbPointer?: string }> {
  const url = buildSettings.HRMS_TOKEN_CHECK_URL;
  const asked = httpClient.request({ url, method: 'POST', headers: { Authorization: token } });
  const reply = await exceptPages(asked);
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  const userName = parseJson(reply.text)?.UniqueId;
  if (!userName) throw { failureCode: CLIENT_REFUSED } satisfies SignInFailure;
  return { userName, dbPointer: AppHelper.getDbPointer() };
}

/** Has a company's own token checked by the company, then signs its person in. */
export async function validateThirdPartySSO(
  { stringParameter = '' }: SignInRequest,
  { token }: { token: string },
): Promise<SignInResult> {
  const isFromHrApp = isHrAppEdition() && stringParameter.endsWith(HRMS_ENDING);
  const { userName, dbPointer } = isFromHrApp
    ? await askHrApp(stringParameter.replace(HRMS_ENDING, ''))
    : await askClient(stringParameter);
  const authManager = AppHelper.AuthManager.INTERNAL_LOGIN;
  return loginOperation({ username: userName, password: '', authManager, dbPointer }, token);
}

/** Signs in the person that a sign-on token or a user reference stands for. */
export async function fetchAuthTypeInfoFromUserRef(
  { navigation: _navigation, password: _password, isLinkToken: _isLinkToken, ...params }: SignInRequest,
  token: string,
): Promise<SignInResult> {
  const body = {
    ...params,
    ...(await deviceFields()),
    deviceNotificationId: token,
    stringParameter: params.stringParameter?.split('?', 1)[0],
    authManager: params.authManager ?? AppHelper.getAuthManagerType(),
  };
  identifyApp();
  const url = AppHelper.getApiUrl('api/account/fetchAuthTypeInfoFromUserRef');
  const reply = await exceptPages(httpClient.postJson(url, body));
  if (reply.status === HTTP_STATUS_CODES.BAD_REQUEST) {
    throw { failureMessage: parseJson(reply.text)?.message } satisfies SignInFailure;
  }
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  return accept(reply.json<{ authResponse?: SignInAnswer | null } | null>()?.authResponse, token);
}
