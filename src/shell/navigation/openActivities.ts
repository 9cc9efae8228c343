import { isSameId } from '../../core/lib/isSameId';
import type { AppNavigation } from '../../core/Navigation';
import { hasOpenForms } from '../../ui/useLeaveConfirmation';
import { RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';
import { openNavigators } from './navigationRef';

export type ActivityParams = ParamsOf<'REVAMP_ACTIVITY_VIEW'>;

/** The open screens with these names; the one opened last is at the end. */
const openScreens = (...names: string[]): { name: string; params?: ActivityParams }[] =>
  openNavigators().flatMap(({ routes }) => routes.filter(({ name }) => names.includes(name)));

const { REVAMP_ACTIVITY_VIEW, LIVE_MODULE_VIEW } = RouteNames;

export const openActivities = (): ActivityParams[] =>
  openScreens(REVAMP_ACTIVITY_VIEW).map(({ params = {} }) => params);

export const isInLiveClass = () => openScreens(LIVE_MODULE_VIEW).length > 0;

const isToKeep = ({ name }: { name: string }) => name === REVAMP_ACTIVITY_VIEW || name === LIVE_MODULE_VIEW;

/** Whether going home would close an activity or a live class without a question. */
export const isOverActivity = () =>
  openNavigators().some(({ routes, index = routes.length - 1 }) => routes.slice(0, index).some(isToKeep));

/** Whether going home would close an activity or a live class, or ask to give up a half-filled form. */
export const isOverWork = () => isOverActivity() || hasOpenForms();

/** Whether a sign-in, which replaces all screens, would close an activity, a live class or a half-filled form. */
export const hasOpenWork = () => openActivities().length > 0 || isInLiveClass() || hasOpenForms();

/** Whether going back to the last screen of this name would close an activity or a live class. */
export const isBeneathActivity = (name: string) =>
  openNavigators().some(({ routes, index = routes.length - 1 }) => {
    const above = routes.slice(0, index);
    const place = above.findLastIndex((route) => route.name === name);
    return place >= 0 && above.slice(place + 1).some(isToKeep);
  });

/**
 * Finds an activity that is already open. Opening it twice would lose answers: the copy below would later
 * save its older ones over the newer ones. With `isBack`, the screens above it can close; otherwise there is
 * another activity or a class among them.
 */
export function findWayBack(isMeant: (activity: ActivityParams) => boolean) {
  const screens = openScreens(REVAMP_ACTIVITY_VIEW, LIVE_MODULE_VIEW);
  const own = screens.findLast(({ name, params = {} }) => name === REVAMP_ACTIVITY_VIEW && isMeant(params));
  return own && { params: own.params ?? {}, isBack: own === screens.at(-1) };
}

/**
 * For code that opens a module. If one of its activities is open, goes back to that one and returns true,
 * because the way to the module's list would close it without a question. Partners number their courses
 * themselves, so `isOfPartner` has to match, too.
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
