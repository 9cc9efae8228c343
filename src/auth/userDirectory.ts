import { AppHelper } from '../core/AppHelper';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { requestJson } from '../core/requests/request';

function ask<T>(path: string, stringParameter: string): Promise<T> {
  AppHelper.setApiUrl({});
  return requestJson<T>({
    serviceUrl: AppHelper.getApiUrl(path),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify({ stringParameter }),
    headers: [{ name: 'Pelisand-Api-Token', value: AppHelper.getPelisandApiToken() }],
    suppressEvents: true,
  });
}

/** The platform's user behind the e-mail address of a Google or Microsoft account. */
export const getUserByEmail = (email: string) =>
  ask<{ userName: string } | null>('api/pelisand/getUserByEmail', email);

/** A sign-on link for that user. */
export const getAuthenticatedUrlForUser = (userName = '') =>
  ask<{ mobileUrl: string } | null>('api/pelisand/getAuthenticatedUrlForUser', userName);
