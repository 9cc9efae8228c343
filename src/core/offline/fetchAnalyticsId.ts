import { AppHelper } from '../AppHelper';
import { getJson } from '../requests/request';
import { getApiMethodByActivityType } from './activityPaths';
import { partnerQuery, REPLAY_OPTIONS } from './queuedRequest';

export interface Visited {
  activityType: unknown;
  activityId: unknown;
  /** Where the visit's usage is sent to. */
  serviceUrl: string;
}

/** Starts a visit on the server, as each request for an activity's details does. Its usage is saved under this id. */
export async function fetchAnalyticsId(visited: Visited) {
  const path = getApiMethodByActivityType(visited.activityType, visited.activityId);
  const query = partnerQuery(visited);
  const details = await getJson<{ analyticsId?: number } | null>(
    AppHelper.getApiUrl(query ? `${path}${path.includes('?') ? '&' : '?'}${query}` : path),
    REPLAY_OPTIONS,
  );
  return details?.analyticsId;
}
