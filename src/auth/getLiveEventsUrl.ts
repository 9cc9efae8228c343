import { AppHelper } from '../core/AppHelper';
import { getJson } from '../core/requests/request';
import type { SignInFailure } from './types';

/** Asks for the address of the live events page, which only one edition has. */
export async function getLiveEventsUrl(): Promise<string> {
  const reply = await getJson<{ url?: string }>(AppHelper.getApiUrl('api/module/getLiveEventsUrl'), {
    suppressEvents: true,
  }).catch(() => null);
  if (!reply?.url) throw { failureCode: 1 } satisfies SignInFailure;
  AppHelper.setLiveEventsUrl(reply.url);
  return reply.url;
}
