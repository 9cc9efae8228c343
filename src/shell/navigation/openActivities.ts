import type { NavigationState, PartialState } from '@react-navigation/native';
import type { AppNavigation } from '../../core/Navigation';
import { RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';
import { navigationRef } from './navigationRef';

export type ActivityParams = ParamsOf<'REVAMP_ACTIVITY_VIEW'>;

export const isSameId = (id: unknown, other: unknown) => Boolean(id) && String(id) === String(other);

/** The one opened last stands at the end. */
export function openActivities(): ActivityParams[] {
  const found: ActivityParams[] = [];
  let state: NavigationState | PartialState<NavigationState> | undefined = navigationRef.isReady()
    ? navigationRef.getRootState()
    : undefined;
  while (state) {
    for (const { name, params = {} } of state.routes) {
      if (name === RouteNames.REVAMP_ACTIVITY_VIEW) found.push(params);
    }
    state = state.routes[state.index ?? 0].state;
  }
  return found;
}

/**
 * The way to an activity that is open. A second copy would leave the one below to save its older answers over the
 * newer ones, so it leads to the one that is there: what lies over it closes, but no other activity.
 */
export function findWayBack(isMeant: (activity: ActivityParams) => boolean) {
  const activities = openActivities();
  const params = activities.findLast(isMeant);
  return params && { params, isBack: params === activities.at(-1) };
}

/**
 * For all that opens a module. While one of its activities is open, the way to its list would close that without a
 * question: then this leads to the activity, and says so.
 */
export function goBackToActivityOf(moduleId: unknown, navigation: Pick<AppNavigation, 'navigate'>): boolean {
  const way = findWayBack((activity) => isSameId(moduleId, activity.moduleId));
  if (way) navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, way.params, { pop: way.isBack });
  return way !== undefined;
}
