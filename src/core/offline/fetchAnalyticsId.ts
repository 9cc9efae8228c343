import { AppHelper } from '../AppHelper';
import { getJson, type MoreOptions } from '../requests/request';
import { getApiMethodByActivityType } from './activityPaths';

interface Visited {
  activityType: unknown;
  activityId: unknown;
}

/** Starts a visit on the server, as each request for an activity's details does. Its usage is saved under this id. */
export async function fetchAnalyticsId({ activityType, activityId }: Visited, options: MoreOptions) {
  const details = await getJson<{ analyticsId?: number } | null>(
    AppHelper.getApiUrl(getApiMethodByActivityType(activityType, activityId)),
    options,
  );
  return details?.analyticsId || null;
}
