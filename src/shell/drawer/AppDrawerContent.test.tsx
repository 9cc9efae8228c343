import { configureStore } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { session } from '../../core/session/session';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { registerFeatures } from '../../features';
import { appState } from '../../platform/appState';
import { updates } from '../../platform/updates';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { frontScreen } from '../../ui/frontScreen';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { isEventRunning } from '../liveSession/liveSessionState';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { allFeatures, registry } from '../registry';
import { logOutFromApp } from '../session/logOutFromApp';
import { isUpdatePutOff } from '../updates/isUpdatePutOff';
import { MaxedSingleWidgetViewKeys } from '../widgets/MaxedSingleWidgetViewKeys';
import { AppDrawerContent } from './AppDrawerContent';

vi.mock('../session/logOutFromApp', () => ({ logOutFromApp: vi.fn() }));

beforeAll(async () => {
  registerFeatures();
  await allFeatures();
  TerminologyHelper.init({});
});

const person = {
  userId: 7,
  userName: 'anna',
  dbPointer: 'acme',
  email: 'anna@acme.test',
  allowedContexts: [2],
  getFullName: () => 'Anna Berg',
  getThumbnailUrl: () => '',
  toDisplayOrgAnalytics: () => false,
};
const signIn = (appEntitlements: object = {}, user: object = {}, systemConfiguration: object = {}) =>
  signInWith(
    { [Id.CLIENT_ENTITLEMENTS]: { appEntitlements }, [Id.SYSTEM_CONFIGURATION]: systemConfiguration },
    { ...person, ...user },
  );

const steps: unknown[] = [];
const navigation = fakeNavigation({
  closeDrawer: () => steps.push('close'),
  navigate: (...target: unknown[]) => steps.push(target),
  getParent: () => fakeNavigation({ replace: (...target: unknown[]) => steps.push(target) }),
});

function draw() {
  steps.length = 0;
  const dispatched: string[] = [];
  const store = configureStore({
    reducer: (state = { userDetails: {} }, { type }) => {
      dispatched.push(type);
      return state;
    },
  });
  render(
    <Provider store={store}>
      <SafeAreaInsetsContext.Provider value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <AppDrawerContent navigation={navigation} />
      </SafeAreaInsetsContext.Provider>
    </Provider>,
  );
  return dispatched;
}

beforeEach(() => {
  vi.spyOn(AppHelper, 'fetchBundleVersion').mockResolvedValue('1.0.0');
});

const labels = () => screen.getAllByRole('button').map((one) => one.getAttribute('aria-label') ?? '');

const approvals = { approvalWorkflowConfiguration: { isEnabled: true } };

const menus: [string, object, object, object, string[]][] = [
  ['everybody', {}, {}, {}, ['My profile', 'EN  Change language', 'Pending e-signatures', 'Log out']],
  [
    'a manager who trains',
    { enableMyProfile: false, isAllowLogout: false },
    { toDisplayOrgAnalytics: () => true, allowedContexts: [1] },
    approvals,
    [
      'EN  Change language',
      'People analytics',
      'Requests to approve',
      'My learning requests',
      'Pending e-signatures',
      'Classroom Module completion',
    ],
  ],
  [
    'an organisation with tabs',
    { isDashboardView: false, isExploreAvailable: true, mySkillEnabled: false, myModuleEnabled: false },
    {},
    {},
    ['My profile', 'Explore', 'Completed Modules', 'Log out'],
  ],
  [
    'a school',
    { isExploreAvailable: false, mySkillEnabled: false, myCompletedModuleEnabled: false },
    { isK12Segment: () => true },
    {},
    ['My profile', 'My Modules', 'Log out'],
  ],
];

test.each(menus)('the menu of %s', (_, entitlements, user, configuration, expected) => {
  signIn(entitlements, user, configuration);
  draw();
  const knownLabels = menus.flatMap((menu) => menu[4]);
  expect(labels().filter((label) => knownLabels.includes(label))).toEqual(expected);
});

test.each([
  [true, [], true],
  [true, [2, 3], true],
  [true, [1], false],
  [false, [2], false],
])('support chat: enabled %s for contexts %o shows it: %s', (enabled, applicableContexts, isShown) => {
  signIn({}, {}, { chatSupportProviderConfiguration: { enabled, applicableContexts } });
  draw();
  expect(labels().includes('Chat with support')).toBe(isShown);
});

test('an entry leads to its screen inside the home, and closes the drawer', async () => {
  signIn({}, {}, approvals);
  draw();
  fireEvent.click(screen.getByLabelText('My learning requests'));
  await waitFor(() => expect(steps).toHaveLength(2));
  const target = { screen: RouteNames.APPROVAL_MODULE_LIST, params: { isLearner: true } };
  expect(steps).toEqual([
    'close',
    [RouteNames.DRAWER_HOME_ITEM, { ...target, initial: false, pop: true }, { pop: true }],
  ]);
});

test('a school with a dashboard opens the lists as screens of their own', async () => {
  signIn({}, { isK12Segment: () => true });
  draw();
  fireEvent.click(screen.getByLabelText('My Modules'));
  await waitFor(() => expect(steps).toHaveLength(2));
  expect((steps[1] as any)[1]).toMatchObject({
    screen: RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    params: { key: MaxedSingleWidgetViewKeys.TODO, title: 'My Modules' },
  });
});

test('people can log out even if the menu’s entries fail', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  vi.spyOn(registry, 'drawerEntries').mockImplementation(() => {
    throw new Error('broken');
  });
  signIn();
  draw();
  expect(screen.getByLabelText('Log out')).toBeTruthy();
  vi.restoreAllMocks();
});

test.each([
  ['a list', (links: unknown[]) => links],
  ['JSON text', JSON.stringify],
])('the organisation can add links by %s, each for certain people and platforms', async (_, write) => {
  const link = { canOpenInWebView: true, applyStandardParams: true };
  AppHelper.storeUserToken('a/b');
  session.setApiUrl({ apiUrl: 'https://a.test/' });
  signIn({
    moreOptionsMenuNeeded: true,
    moreOptionsMenuValue: write([
      null,
      {
        ...link,
        optionId: 'a',
        text: 'Canteen',
        'text-en': 'Lunch',
        androidUrl: 'https://a.test/{1}/{1}?t={3}',
      },
      { ...link, optionId: 'b', text: 'On iPhones', iosUrl: 'https://b.test' },
      { ...link, optionId: 'c', text: 'Blank', androidUrl: ' ' },
      { ...link, text: null, androidUrl: 'https://nameless.test' },
      { ...link, optionId: 'd', text: 'For trainers', androidUrl: 'https://d.test', applicableContexts: [1] },
    ]),
  });
  draw();
  const own = ['Canteen', 'Lunch', 'On iPhones', 'Blank', 'For trainers'];
  expect(labels().filter((label) => own.includes(label))).toEqual(['Lunch']);
  fireEvent.click(screen.getByLabelText('Lunch'));
  await waitFor(() => expect(steps).toHaveLength(2));
  expect((steps[1] as any)[1].params).toEqual({ url: 'https://a.test/anna/{1}?t=a%2Fb', title: 'Lunch' });
});

test('an update whose download has failed is offered again at the next press on the version', async () => {
  vi.spyOn(updates, 'check').mockResolvedValue({ label: 'v2', isMandatory: false });
  vi.spyOn(updates, 'download').mockRejectedValue(new Error('broken'));
  signIn();
  draw();
  fireEvent.click(await screen.findByText('1.0.0'));
  fireEvent.click(await screen.findByText('Update now'));
  await waitFor(() => expect(screen.queryByTestId('appModal')).toBeNull());
  fireEvent.click(screen.getByText('1.0.0'));
  await screen.findByText('Update now');
});

test('each home that opens offers a new release, until somebody has pressed “Later”', async () => {
  const check = vi.spyOn(updates, 'check').mockResolvedValue({ label: 'v2', isMandatory: false });
  signIn();
  draw();
  await screen.findByText('Update now');
  cleanup();
  draw();
  fireEvent.click(await screen.findByText('Later'));
  cleanup();
  check.mockClear();
  draw();
  expect(check).not.toHaveBeenCalled();
});

/** Opens these screens, each within the one before. */
function openScreens(...names: string[]) {
  const state = names.reduceRight<object | undefined>(
    (inner, name) => ({ routes: [{ name, state: inner }] }),
    undefined,
  );
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue(state as never);
  act(() => frontScreen.set(names.at(-1)));
}
const { DRAWER_HOME_ITEM, HOME_VIEW, REVAMP_ACTIVITY_VIEW } = RouteNames;
const later = () => act(() => new Promise((resolve) => setTimeout(resolve, 50)));

test.each([
  {
    cover: 'a quiz',
    isMandatory: true,
    begin: () => openScreens(DRAWER_HOME_ITEM, REVAMP_ACTIVITY_VIEW),
    end: () => openScreens(DRAWER_HOME_ITEM, HOME_VIEW),
  },
  {
    cover: 'a quiz that ends with a crash',
    isMandatory: false,
    begin: () => openScreens(DRAWER_HOME_ITEM, REVAMP_ACTIVITY_VIEW),
    end: () => openScreens(DRAWER_HOME_ITEM),
  },
  {
    cover: 'a live event',
    isMandatory: true,
    begin: () => act(() => isEventRunning.set(true)),
    end: () => act(() => isEventRunning.set(false)),
  },
])('a release found during $cover is offered afterwards, and then stays', async (row) => {
  const listeners: ((state: string) => void)[] = [];
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.push(listener);
    return () => undefined;
  });
  const check = vi.spyOn(updates, 'check').mockResolvedValue(null);
  openScreens(DRAWER_HOME_ITEM, HOME_VIEW);
  signIn();
  draw();
  row.begin();
  check.mockResolvedValue({ label: 'v2', isMandatory: row.isMandatory });
  for (const state of ['background', 'active']) for (const listener of listeners) listener(state);
  await later();
  expect(screen.queryByText('Update now')).toBeNull();
  row.end();
  await screen.findByText('Update now');
  row.begin();
  await later();
  expect(screen.queryByText('Update now')).toBeTruthy();
  row.end();
  vi.restoreAllMocks();
});

test('a press on the version offers a release even during a live event, and only once', async () => {
  vi.spyOn(updates, 'check').mockResolvedValue({ label: 'v2', isMandatory: false });
  isUpdatePutOff.set(false);
  isEventRunning.set(true);
  signIn();
  draw();
  await later();
  fireEvent.click(screen.getByText('1.0.0'));
  fireEvent.click(await screen.findByText('Later'));
  act(() => isEventRunning.set(false));
  await waitFor(() => expect(screen.queryByText('Update now')).toBeNull());
});

test('a failed logout can be tried again; a successful one leads to the login screen', async () => {
  signIn();
  const dispatched = draw();
  let settle = { resolve: (_: true) => {}, reject: (_: false) => {} };
  vi.mocked(logOutFromApp).mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        settle = { resolve, reject };
      }),
  );
  fireEvent.click(screen.getByLabelText('Log out'));
  expect(screen.getByLabelText('Logging out…').getAttribute('aria-disabled')).toBe('true');
  await act(async () => settle.reject(false));
  expect(steps).toEqual([]);
  expect(screen.getByLabelText('Log out').getAttribute('aria-disabled')).toBeNull();

  vi.useFakeTimers();
  act(() => AppEvents.fire('user:logout'));
  await act(() => vi.advanceTimersByTimeAsync(1500));
  vi.useRealTimers();
  expect(Snackbar.isShown('Please wait…')).toBe(true);
  await act(async () => settle.resolve(true));
  expect(steps).toEqual([[RouteNames.LOGIN_VIEW, { isLogOutFromApp: true }]]);
  expect(dispatched).toContain('LOGOUT_USER');
});
