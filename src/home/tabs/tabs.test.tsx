import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext, SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingId } from '../../core/settings/ids';
import { ApplicationInsightsHelper } from '../../core/telemetry/ApplicationInsightsHelper';
import { network } from '../../platform/network';
import { RouteNames } from '../../shell/RouteNames';
import { type Feature, type MainTabRow, registerFeatures } from '../../shell/registry';
import { HasBottomPadding } from '../../ui/bottomPadding';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { homeTabs } from './homeTabs';
import { LearningTabs } from './LearningTabs';
import { MainTabNavigator } from './MainTabNavigator';
import { SkillListViewTemplate } from './SkillListViewTemplate';
import { useOfflineNotice } from './useOfflineNotice';

const server = fakeServer();
const Stack = createStackNavigator();
const Tab = createBottomTabNavigator();
const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, right: 0, bottom: 0, left: 0 };
const draw = (screenToShow: React.ReactElement) =>
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <NavigationContainer>{screenToShow}</NavigationContainer>
    </SafeAreaProvider>,
  );
const signIn = (appEntitlements: object) =>
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { userId: 7 });

const tab = (order: number, name: string, more: Partial<MainTabRow> = {}): MainTabRow => ({
  load: async () => () => <Text>{`${name} screen`}</Text>,
  order,
  label: () => name,
  icon: { focused: 'homeFilled', unfocused: 'homeUnFilled' },
  uniqueId: name,
  ...more,
});

beforeEach(() => {
  vi.spyOn(ApplicationInsightsHelper, 'trackEvent').mockImplementation(() => {});
  // The navigator warns about functions among a route's params.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.restoreAllMocks();
  registerFeatures([]);
});
const tabLabels = () => screen.queryAllByRole('tab').map((one) => one.getAttribute('aria-label'));

it('shows the tabs that are switched on, in the app’s own order, each loaded when it is opened', async () => {
  const loadChat = vi.fn(async () => () => <Text>Chat screen</Text>);
  registerFeatures([
    {
      mainTabs: {
        CHAT_TAB_TRIGGER: tab(60, 'Chat', { load: loadChat }),
        HOME_TAB_TRIGGER: tab(10, 'Home'),
        LEADERBOARD_TAB_TRIGGER: tab(20, 'Leaders'),
      },
    },
  ]);
  vi.spyOn(AppHelper, 'getUserScreenTabs').mockReturnValue(['ChatTabTrigger', 'HomeTabTrigger']);
  draw(<MainTabNavigator />);
  await screen.findByText('Home screen');
  expect(tabLabels()).toEqual(['Home', 'Chat']);
  expect(loadChat).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('tab', { name: 'Chat' }));
  const chat = await screen.findByText('Chat screen');
  expect(chat.closest('[inert]')).toBeNull();
  expect(screen.getByText('Home screen').closest('[inert]')).toBeTruthy();
  expect(ApplicationInsightsHelper.trackEvent).toHaveBeenCalledTimes(1);
});

it('shows no tab bar to a user who has only the home', async () => {
  registerFeatures([{ mainTabs: { HOME_TAB_TRIGGER: tab(10, 'Home') } }]);
  vi.spyOn(AppHelper, 'getUserScreenTabs').mockReturnValue(['HomeTabTrigger']);
  draw(<MainTabNavigator />);
  await screen.findByText('Home screen');
  expect(tabLabels()).toEqual([]);
});

it.each([
  ['leave room for the system’s bar', false, '48px'],
  ['leave it to the page that already has it', true, '0px'],
])('the tabs %s', async (_, isClear, room) => {
  registerFeatures([{ mainTabs: { HOME_TAB_TRIGGER: tab(10, 'Home'), CHAT_TAB_TRIGGER: tab(60, 'Chat') } }]);
  vi.spyOn(AppHelper, 'getUserScreenTabs').mockReturnValue(['HomeTabTrigger', 'ChatTabTrigger']);
  draw(
    <SafeAreaInsetsContext value={{ ...insets, bottom: 48 }}>
      <HasBottomPadding value={isClear}>
        <MainTabNavigator />
      </HasBottomPadding>
    </SafeAreaInsetsContext>,
  );
  await screen.findByText('Home screen');
  expect(screen.getByRole('tablist').style.marginBottom).toBe(room);
});

const List = ({ navigation }: any) => <Text onPress={() => navigation.setParams({ count: 7 })}>list</Text>;
const lists: Feature = {
  homeTabs: {
    ...homeTabs,
    COMPLETED_MODULE_TAB_ITEM: {
      order: 70,
      load: async () => List,
      label: (_texts, count) => `Completed ${count}`,
    },
  },
};

it('shows the learner’s lists as tabs with their counts when there is no dashboard', async () => {
  registerFeatures([lists]);
  signIn({
    isDashboardView: false,
    mySkillEnabled: false,
    paidSkillEnabled: true,
    completedSkillEnabled: true,
    PaidSkillTabItem: { tabName: 'Premium', apiUrl: 'api/skill/paid' },
  });
  server.hold('');
  draw(<LearningTabs />);
  // The completed skills are switched on but not set up.
  expect(tabLabels()).toEqual(['Premium', 'Completed']);
  fireEvent.click(screen.getByRole('tab', { name: 'Completed' }));
  fireEvent.click(await screen.findByText('list'));
  for (const name of ['Premium', 'Completed (7)']) fireEvent.click(screen.getByRole('tab', { name }));
  expect(tabLabels()).toEqual(['Premium', 'Completed (7)']);
});

const Choice = ({ navigation }: any) => <Text onPress={() => navigation.goBack()}>Pick skills</Text>;
/** Both tabs mount at once; the second one has no skills. */
const SkillTabs = () => (
  <Tab.Navigator screenOptions={{ lazy: false, headerShown: false }}>
    <Tab.Screen name={RouteNames.PAID_SKILL_TAB_ITEM} component={SkillListViewTemplate} />
    <Tab.Screen name={RouteNames.COMPLETED_SKILL_TAB_ITEM} component={SkillListViewTemplate} />
  </Tab.Navigator>
);

it('opens the choice of skills when an empty list is first shown, and only once', async () => {
  registerFeatures([lists]);
  signIn({
    PaidSkillTabItem: { apiUrl: 'api/skill/paid' },
    CompletedSkillTabItem: { apiUrl: 'api/skill/completed', emptyDataText: 'None yet' },
  });
  Object.assign(AppHelper.getAppUser(), { isSelfServiceEnabled: () => true });
  vi.spyOn(AppHelper, 'isExploreAvailable').mockReturnValue(true);
  vi.spyOn(AppHelper, 'isSkillLevelEnrollmentAvailable').mockReturnValue(true);
  server.answer('', []);
  server.answer('paid', [{ skillId: 1 }]);
  draw(
    <Stack.Navigator screenOptions={{ animation: 'none' }}>
      <Stack.Screen name="Home" component={SkillTabs} />
      <Stack.Screen name={RouteNames.SKILL_EXPLORE_VIEW} component={Choice} />
    </Stack.Navigator>,
  );
  await screen.findByText('None yet');
  expect(screen.queryByText('Pick skills')).toBeNull();
  fireEvent.click(screen.getByRole('tab', { name: /Completed/ }));
  fireEvent.click(await screen.findByText('Pick skills'));
  await waitFor(() => expect(screen.queryByText('Pick skills')).toBeNull());
  expect(screen.getByText('None yet')).toBeTruthy();
});

let turnTo: (tab: number) => void;
const tabs = fakeNavigation({
  getState: () => ({ index: 0 }),
  addListener: (_event: string, tell: any) => {
    turnTo = (index) => tell({ data: { state: { index } } });
    return () => {};
  },
});
function Follower() {
  useOfflineNotice(tabs);
  return null;
}

it('offers to learn offline when the connection stays away', () => {
  vi.useFakeTimers();
  let report: (state: { isConnected: boolean; type: string }) => void = () => {};
  vi.spyOn(network, 'subscribe').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  const show = vi.spyOn(Snackbar, 'show').mockImplementation(() => {});
  const go = (isConnected: boolean, wait: number) =>
    act(() => {
      report({ isConnected, type: 'wifi' });
      vi.advanceTimersByTime(wait);
    });
  signInWith({}, { allowOffline: () => true });
  const { unmount } = render(<Follower />);
  go(false, 2900);
  go(true, 5000);
  expect(show).not.toHaveBeenCalled();
  go(false, 3000);
  expect(show).toHaveBeenCalledTimes(1);
  expect(AppHelper.getOnlineStatus()).toBe(false);
  // The snackbar counts as closed here, so a change of tab shows the offer again.
  turnTo(1);
  turnTo(1);
  expect(show).toHaveBeenCalledTimes(2);
  const withdraw = vi.spyOn(Snackbar, 'withdraw');
  unmount();
  expect(withdraw).toHaveBeenCalledWith(show.mock.calls[0][0].text);
  go(true, 0);
  vi.useRealTimers();
});
