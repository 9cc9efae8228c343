import { expect, it, vi } from 'vitest';
import { fakeStack } from '../../../test/fakeStack';
import { AppHelper } from '../../core/AppHelper';
import { provideNotices } from '../../core/notices';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { hasOpenForms } from '../../ui/useLeaveConfirmation';
import { RouteNames } from '../RouteNames';
import {
  navigateModuleItemToModule,
  navigateToDeepLinkedViewAfterNavigatingToHomeScreen,
  navigateToDeeplyLinkedScreen,
  navigateToModule,
  navigateToScreen,
  replaceCurrentScreenWithHomeView,
} from './NavigationHelper';
import { navigationRef } from './navigationRef';

vi.mock('../../ui/useLeaveConfirmation', { spy: true });

const makeNavigation = () => fakeNavigation({ navigate: vi.fn() });
const [SELFPACED, LIVE, MOOC, CLASSROOM, ARTIFACT] = [1, 2, 3, 4, 5];

it.each([
  ['self-paced', { moduleType: SELFPACED }, {}, RouteNames.ACTIVITIES_VIEW, { isHostedModule: false }],
  ['classroom', { moduleType: CLASSROOM }, {}, RouteNames.CLASSROOM_MODULE_VIEW, {}],
  ['live', { moduleType: LIVE }, {}, RouteNames.MODULE_DETAILS_VIEW, { isFromNotification: true }],
  ['live, at once', { moduleType: LIVE }, { skipDetails: true }, RouteNames.LIVE_MODULE_VIEW, {}],
  ['outside', { moduleType: MOOC }, {}, RouteNames.MOOC_MODULE_VIEW, { isHostedModule: false }],
  [
    'hosted',
    { moduleType: MOOC, hostedModuleInfo: {} },
    {},
    RouteNames.ACTIVITIES_VIEW,
    { isHostedModule: true },
  ],
])('opens a module: %s', (_, moduleDetails, options, route, params) => {
  const navigationProps = makeNavigation();
  navigateToModule({ moduleDetails: { moduleId: 1, ...moduleDetails }, navigationProps, ...options });
  // Without `pop`, because the open details screen may be below an activity.
  const back = route === RouteNames.MODULE_DETAILS_VIEW ? [] : [{ pop: true }];
  expect(navigationProps.navigate.mock.calls).toEqual([[route, expect.objectContaining(params), ...back]]);
});

it('leads back to an open activity instead of closing it on the way to its module', () => {
  const navigationProps = makeNavigation();
  const own = { moduleId: '1' };
  let moduleType = SELFPACED;
  const open = (...activities: object[]) => {
    const routes = activities.map((params) => ({ name: RouteNames.REVAMP_ACTIVITY_VIEW, params }));
    vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ index: 0, routes } as any);
    navigateToModule({ moduleDetails: { moduleId: 1, moduleType }, navigationProps, skipDetails: true });
    return navigationProps.navigate.mock.lastCall!;
  };
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  expect(open(own)).toEqual([RouteNames.REVAMP_ACTIVITY_VIEW, own, { pop: true }]);
  expect(open(own, { moduleId: 2 })).toEqual([RouteNames.REVAMP_ACTIVITY_VIEW, own, { pop: false }]);
  expect(open({ moduleId: 2 })[0]).toBe(RouteNames.ACTIVITIES_VIEW);
  // Partners number their courses themselves, so ids can be the same.
  const ofPartner = { ...own, isHostedModule: true };
  expect(open(own, ofPartner)[1]).toBe(own);
  expect(open(ofPartner)[0]).toBe(RouteNames.ACTIVITIES_VIEW);
  moduleType = MOOC;
  expect(open(ofPartner, own)[1]).toBe(ofPartner);
  moduleType = CLASSROOM;
  expect(open(own)).toEqual([RouteNames.CLASSROOM_MODULE_VIEW, expect.anything()]);
  moduleType = LIVE;
  expect(open(own)[0]).toBe(RouteNames.LIVE_MODULE_VIEW);
  expect(open({ ...own, selectedModule: { liveSessionId: 1 } })[0]).toBe(RouteNames.REVAMP_ACTIVITY_VIEW);
  vi.restoreAllMocks();
});

it.each([
  ['activity', { name: RouteNames.REVAMP_ACTIVITY_VIEW, params: { moduleId: 1 } }],
  ['module', { name: RouteNames.ACTIVITIES_VIEW }],
])('brings the %s to the front without closing the live class above it', (_, beneath) => {
  const routes = [beneath, { name: RouteNames.LIVE_MODULE_VIEW }, { name: RouteNames.MODULE_DETAILS_VIEW }];
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ index: 2, routes } as any);
  const navigationProps = makeNavigation();
  navigateToModule({ moduleDetails: { moduleId: 1, moduleType: SELFPACED }, navigationProps });
  expect(navigationProps.navigate.mock.calls).toEqual([[beneath.name, expect.anything(), { pop: false }]]);
  vi.restoreAllMocks();
});

const { ADD_TEAM_VIEW, HOME_VIEW, REVAMP_ACTIVITY_VIEW, LIVE_MODULE_VIEW, BUZZ_VIEW, CALENDAR_VIEW } =
  RouteNames;
it.each([
  ['from a page', [CALENDAR_VIEW, BUZZ_VIEW], [], [HOME_VIEW]],
  ['to the activity beneath', [REVAMP_ACTIVITY_VIEW, BUZZ_VIEW], [], [HOME_VIEW, REVAMP_ACTIVITY_VIEW]],
  ['out of a class that is covered by now', [LIVE_MODULE_VIEW], [BUZZ_VIEW], [HOME_VIEW, BUZZ_VIEW]],
])('replaces the current screen with the home %s', (_, screens, above, expected) => {
  const stack = fakeStack(HOME_VIEW, ...screens);
  for (const name of above) stack.navigation.push(name);
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(stack.navigation.getState);
  replaceCurrentScreenWithHomeView(stack.navigation);
  expect(stack.open()).toEqual(expected);
  vi.restoreAllMocks();
});

it('leads back to a half-filled form instead of asking to give it up on the way home', () => {
  vi.mocked(hasOpenForms).mockReturnValueOnce(true);
  const stack = fakeStack(HOME_VIEW, ADD_TEAM_VIEW, BUZZ_VIEW);
  replaceCurrentScreenWithHomeView(stack.navigation);
  expect(stack.open()).toEqual([HOME_VIEW, ADD_TEAM_VIEW]);
});

it.each([
  ['goes back to a screen that is open', [BUZZ_VIEW, CALENDAR_VIEW], [BUZZ_VIEW]],
  [
    'closes no activity on the way to a screen beneath it',
    [BUZZ_VIEW, REVAMP_ACTIVITY_VIEW, CALENDAR_VIEW],
    [BUZZ_VIEW, REVAMP_ACTIVITY_VIEW, CALENDAR_VIEW, BUZZ_VIEW],
  ],
  ['joins no class twice', [LIVE_MODULE_VIEW, REVAMP_ACTIVITY_VIEW, CALENDAR_VIEW], [LIVE_MODULE_VIEW]],
])('%s', (_, screens, expected) => {
  const stack = fakeStack(HOME_VIEW, ...screens);
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(stack.navigation.getState);
  navigateToScreen(stack.navigation, screens[0]);
  expect(stack.open()).toEqual([HOME_VIEW, ...expected]);
  vi.restoreAllMocks();
});

it('says that a partner’s module cannot be opened here, unless it is hosted', () => {
  vi.spyOn(AppHelper, 'getIgnoredMoocTypes').mockReturnValue([7]);
  const showSnackbar = vi.fn();
  provideNotices({ showAlert: vi.fn(), showSnackbar });
  const navigationProps = makeNavigation();
  const moduleDetails = { moduleId: 1, moduleType: MOOC, moocPartnerId: 7 };
  navigateToModule({ moduleDetails, navigationProps });
  expect(navigationProps.navigate).not.toHaveBeenCalled();
  expect(showSnackbar).toHaveBeenCalledOnce();
  navigateToModule({ moduleDetails: { ...moduleDetails, hostedModuleInfo: {} }, navigationProps });
  expect(navigationProps.navigate).toHaveBeenCalledOnce();
  provideNotices(null);
});

it('opens the module of a list row, and nothing for other kinds', () => {
  const navigation = makeNavigation();
  navigateModuleItemToModule({ moduleId: 1, moduleType: ARTIFACT }, navigation);
  expect(navigation.navigate).not.toHaveBeenCalled();
  navigateModuleItemToModule(
    { moduleType: MOOC, moduleId: 4, name: 'Wind', providerName: 'Open' },
    navigation,
  );
  expect(navigation.navigate.mock.calls[0][1].selectedModule).toMatchObject({
    moduleId: 4,
    moduleName: 'Wind',
    moocCourseProviderName: 'Open',
  });
});

it('opens a screen inside the home directly, or by way of the home', () => {
  vi.useFakeTimers();
  const navigation = makeNavigation();
  const opened = () => navigation.navigate.mock.lastCall?.[1].params;
  const [first, second] = [1, 2].map((buzzPostId) => ({ buzzDetails: { buzzPostId } }));
  navigateToDeeplyLinkedScreen(navigation, 'BuzzView', first);
  expect(opened()).toMatchObject({ screen: 'BuzzView', params: { isDeepLinking: true, ...first } });
  navigateToDeepLinkedViewAfterNavigatingToHomeScreen(navigation, 'BuzzView', second);
  expect(opened()).toEqual(second);
  vi.advanceTimersByTime(500);
  expect(opened()).toMatchObject({ screen: 'BuzzView', params: { isDeepLinking: false, ...second } });
  vi.useRealTimers();
});
