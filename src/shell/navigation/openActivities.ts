import type { AppNavigation } from '../../core/Navigation';
import { RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';
import { openNavigators } from './navigationRef';

export type ActivityParams = ParamsOf<'REVAMP_ACTIVITY_VIEW'>;

export const isSameId = (id: unknown, other: unknown) => Boolean(id) && String(id) === String(other);

/** The one opened last stands at the end. */
const openScreens = (...names: string[]): { name: string; params?: ActivityParams }[] =>
  openNavigators().flatMap(({ routes }) => routes.filter(({ name }) => names.includes(name)));

const { REVAMP_ACTIVITY_VIEW, LIVE_MODULE_VIEW } = RouteNames;

export const openActivities = (): ActivityParams[] =>
  openScreens(REVAMP_ACTIVITY_VIEW).map(({ params = {} }) => params);

export const isInLiveClass = () => openScreens(LIVE_MODULE_VIEW).length > 0;

const isToKeep = ({ name }: { name: string }) => name === REVAMP_ACTIVITY_VIEW || name === LIVE_MODULE_VIEW;

/** The way home from the screen in front would close an activity or a class without a question. */
export const isOverActivity = () =>
  openNavigators().some(({ routes, index = routes.length - 1 }) => routes.slice(0, index).some(isToKeep));

/** Likewise the way back to an open screen of this name. */
export const isBeneathActivity = (name: string) =>
  openNavigators().some(({ routes, index = routes.length - 1 }) => {
    const above = routes.slice(0, index);
    const place = above.findLastIndex((route) => route.name === name);
    return place >= 0 && above.slice(place + 1).some(isToKeep);
  });

/**
 * The way to an activity that is open. A second copy would leave the one below to save its older answers over the
 * newer ones, so it leads to the one that is there: what lies over it closes, but no other activity and no class.
 */
export function findWayBack(isMeant: (activity: ActivityParams) => boolean) {
  const screens = openScreens(REVAMP_ACTIVITY_VIEW, LIVE_MODULE_VIEW);
  const own = screens.findLast(({ name, params = {} }) => name === REVAMP_ACTIVITY_VIEW && isMeant(params));
  return own && { params: own.params ?? {}, isBack: own === screens.at(-1) };
}

/**
 * For all that opens a module. While one of its activities is open, the way to its list would close that without a
 * question: then this leads to the activity, and says so. Partners' courses are numbered by themselves.
 */
export function goBackToActivityOf(
  moduleId: unknown,
  navigation: Pick<AppNavigation, 'navigate'>,
  isOfPartner = false,
): boolean {
  const way = findWayBack(
    (activity) => isSameId(moduleId, activity.moduleId) && isOfPartner === Boolean(activity.isHostedModule),
  );
  if (way) navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, way.params, { pop: way.isBack });
  return way !== undefined;
}
