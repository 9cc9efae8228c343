import { AppHelper } from '../core/AppHelper';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { requestJson } from '../core/requests/request';
import type { SignInFailure } from './types';

/** The address of one edition's page of live events. */
export async function getLiveEventsUrl(): Promise<string> {
  const reply = await requestJson<{ url?: string }>({
    serviceUrl: AppHelper.getApiUrl('api/module/getLiveEventsUrl'),
    callType: MethodTypes.GET,
    suppressEvents: true,
  }).catch(() => null);
  if (!reply?.url) throw { failureCode: 1 } satisfies SignInFailure;
  AppHelper.setLiveEventsUrl(reply.url);
  return reply.url;
}
