import { AppHelper } from '../core/AppHelper';
import { getJson } from '../core/requests/request';

interface ContentProvider {
  partnerId: number;
  /** JSON text; `isHostedModule` marks a provider whose courses run inside the app. */
  partnerMeta: string;
  [field: string]: any;
}

/**
 * The content providers, asked for once a session. Models look them up when they are built, so lists wait for
 * them: `await getAllProviders().catch(() => [])` shows a list also without them.
 */
export async function getAllProviders(): Promise<ContentProvider[]> {
  const known = AppHelper.getMoocProviders();
  if (known) return known;
  const user = AppHelper.getAppUser();
  const serviceUrl = AppHelper.getApiUrl('api/module/getAllProviders');
  const providers = await getJson<ContentProvider[] | null>(serviceUrl);
  if (!providers) throw new Error('There is no list of providers');
  if (AppHelper.getAppUser() === user) AppHelper.storeMoocProviders(providers);
  return providers;
}
