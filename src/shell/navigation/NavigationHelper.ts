import { StackActions } from '@react-navigation/native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { AppNavigation, Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { RouteNames } from '../RouteNames';
import { reportMissingCode } from '../reportMissingCode';
import type { ParamsOf, ParamsOfName } from '../routes';
import { type ListedModule, type ModuleToOpen, moduleToOpen } from './moduleToOpen';
import {
  goBackToActivityOf,
  isBeneathActivity,
  isInLiveClass,
  isOverWork,
  openActivities,
} from './openActivities';
import { closeOwnScreen } from './ownScreen';

const noop = () => {};
const HOME_PAUSE = 500;

/** Screens that can be open only once: nobody has two homes or joins a class twice. */
const singleScreens: string[] = [RouteNames.HOME_VIEW, RouteNames.LIVE_MODULE_VIEW];

/**
 * Going back to an open screen closes everything above it. True when that would close an activity or a live
 * class, which nobody has agreed to leave.
 */
const wouldCloseActivity = (name: string) =>
  !singleScreens.includes(name) &&
  (isBeneathActivity(name) || (name === RouteNames.ACTIVITIES_VIEW && isInLiveClass()));

/** Goes back to the screen if it is already open, instead of opening it twice. */
export const navigateToScreen = <Name extends string>(
  navigation: Pick<AppNavigation, 'navigate'>,
  name: Name,
  params?: ParamsOfName<Name>,
) => navigation.navigate(name, params, { pop: !wouldCloseActivity(name) });

/** Always opens a new screen, even if one of the same kind is open below. */
export const pushScreen = <Name extends string>(
  navigation: Pick<Navigation, 'push'>,
  name: Name,
  params?: ParamsOfName<Name>,
) => navigation.push(name, params);

/**
 * Opens a screen where people choose something for the caller's screen: always a new one, so that no choices
 * made for another screen are ticked. Does nothing unless the caller's screen is in front, so a second press
 * or a late reply has no effect.
 */
export function openOverOwnScreen<Name extends string>(
  navigation: Pick<Navigation, 'push' | 'isFocused'>,
  name: Name,
  params?: ParamsOfName<Name>,
) {
  if (navigation.isFocused()) pushScreen(navigation, name, params);
}

export function replaceCurrentScreenWithScreen<Name extends string>(
  navigation: AppNavigation & Partial<Pick<Navigation, 'replace'>>,
  name: Name,
  params?: ParamsOfName<Name>,
) {
  if (navigation.replace) navigation.replace(name, params ?? {});
  // The drawer has no `replace` of its own: the stack around it handles this action.
  else navigation.dispatch(StackActions.replace(name, params ?? {}));
}

/**
 * Goes back to the open home; if none is open, the home replaces the current screen. If an activity, a class or a
 * half-filled form would close on the way, only the current screen closes.
 */
export const replaceCurrentScreenWithHomeView = (navigation: Navigation, params: object = {}) =>
  isOverWork() ? closeOwnScreen(navigation) : navigation.popTo(RouteNames.HOME_VIEW, params);

const insideHome = (params: object | undefined) => ({
  screen: RouteNames.DRAWER_HOME_ITEM,
  params,
  initial: false,
});

export function navigateToDeeplyLinkedScreen<Name extends string>(
  navigation: AppNavigation,
  screen: Name,
  params?: ParamsOfName<Name>,
) {
  const target = { screen, params: { isDeepLinking: true, ...params }, initial: false };
  navigateToScreen(navigation, RouteNames.DRAWER_HOME_VIEW, insideHome(target));
}

export function navigateToDeepLinkedViewAfterNavigatingToHomeScreen<Name extends string>(
  navigation: AppNavigation,
  screen: Name,
  params?: ParamsOfName<Name>,
) {
  navigateToScreen(navigation, RouteNames.DRAWER_HOME_VIEW, insideHome(params));
  setTimeout(() => {
    const target = { screen, params: { isDeepLinking: false, ...params }, initial: false };
    navigateToScreen(navigation, RouteNames.DRAWER_HOME_VIEW, insideHome(target));
  }, HOME_PAUSE);
}

interface ModuleDetailsOptions {
  moduleData: ParamsOf<'MODULE_DETAILS_VIEW'>['moduleData'];
  navigationProps: AppNavigation;
  onModuleItemClose?: () => void;
  isFromSkillListing?: boolean;
  isJourneyMode?: boolean;
  isFromNotification?: boolean;
  isFromAddSkill?: boolean;
  isFromNewSearch?: boolean;
  isFromSearch?: boolean;
  navigationCallBackFn?: (moduleId: number) => void;
  key?: string;
}

export function navigateToModuleDetailsView({
  moduleData,
  navigationProps,
  onModuleItemClose = noop,
  isFromSkillListing,
  isJourneyMode = false,
  isFromNotification = false,
  isFromAddSkill = false,
  isFromNewSearch = false,
  isFromSearch = false,
  navigationCallBackFn = noop,
  key = '',
}: ModuleDetailsOptions) {
  if (!moduleData) return;
  // Without `pop`: the open details screen may be below an activity, which going back would close.
  navigationProps.navigate(RouteNames.MODULE_DETAILS_VIEW, {
    moduleData,
    onModuleItemClose,
    isFromSkillListing,
    isJourneyMode,
    isFromNotification,
    isFromAddSkill,
    navigationCallBackFn,
    isFromNewSearch,
    isFromSearch,
    ...(key && { key }),
  });
}

interface OpenModuleOptions {
  moduleDetails: ModuleToOpen;
  navigationProps: AppNavigation;
  onGoBack?: () => void;
  skipDetails?: boolean;
}

/**
 * Some learners prepare for a live class in an activity: the class opens over it. Only an activity that was
 * launched in the live session counts as the way back into the class.
 */
const isPreparing = (moduleType: number) =>
  moduleType === LIVE && !openActivities().some(({ selectedModule }) => selectedModule?.liveSessionId);

function routeOfModule(moduleType: number, isHosted: boolean) {
  switch (moduleType) {
    case SELFPACED:
      return RouteNames.ACTIVITIES_VIEW;
    case CLASSROOM:
      return RouteNames.CLASSROOM_MODULE_VIEW;
    case LIVE:
      return RouteNames.LIVE_MODULE_VIEW;
    case MOOC:
      return isHosted ? RouteNames.ACTIVITIES_VIEW : RouteNames.MOOC_MODULE_VIEW;
    default:
      return undefined;
  }
}

/** Opens a learning module of any kind. */
export function navigateToModule({
  moduleDetails,
  navigationProps,
  onGoBack = noop,
  skipDetails,
}: OpenModuleOptions) {
  const { moduleId, moduleType, moocPartnerId, hostedModuleInfo } = moduleDetails;
  const isHosted = Boolean(hostedModuleInfo);
  if (moduleType === MOOC && !isHosted && AppHelper.getIgnoredMoocTypes().includes(moocPartnerId!)) {
    showSnackbar({
      text: fillTerms(CurrentLanguage.Language.module.alert.moduleOnlyConsumedInDesktop),
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.HEADERCOLOR,
    });
    return;
  }
  if (moduleType === LIVE && AppHelper.isSkigaim()) {
    import('../links/onLaunchExternalURL').then(
      ({ onLaunchExternalURL }) => onLaunchExternalURL(moduleId),
      reportMissingCode,
    );
    return;
  }
  if (moduleType === LIVE && !skipDetails) {
    navigateToModuleDetailsView({ moduleData: moduleDetails, navigationProps, isFromNotification: true });
    return;
  }
  const route = routeOfModule(moduleType, isHosted);
  const isClass = moduleType === CLASSROOM;
  if (!route) return;
  const isOfPartner = isHosted || moduleType === MOOC;
  if (!isClass && !isPreparing(moduleType) && goBackToActivityOf(moduleId, navigationProps, isOfPartner)) {
    return;
  }
  const params: ParamsOf<'ACTIVITIES_VIEW'> = {
    selectedModule: moduleDetails,
    navigationProps,
    isHostedModule: isHosted,
    moocModuleId: moduleId,
    onGoBack,
    moocPartnerId,
  };
  // A classroom has more to show than its activities, so it opens over an activity that is open.
  if (isClass && openActivities().length > 0) navigationProps.navigate(route, params);
  else navigateToScreen(navigationProps, route, params);
}

const { SELFPACED, LIVE, MOOC, CLASSROOM } = ModuleTypes;
const kindsToOpen: number[] = [SELFPACED, LIVE, MOOC, CLASSROOM];

/** Opens the module that a list row stands for. */
export function navigateModuleItemToModule(
  item: ListedModule,
  navigation: AppNavigation,
  onGoBack: () => void = noop,
) {
  if (!kindsToOpen.includes(item.moduleType)) return;
  navigateToModule({ moduleDetails: moduleToOpen(item), navigationProps: navigation, onGoBack });
}
