import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useContext } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { session } from '../../core/session/session';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { leavingWindows } from '../../platform/leavingWindows';
import { links } from '../../platform/links';
import { AppText } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { frontScreen } from '../../ui/frontScreen';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { holdInteractions } from '../../ui/interactions';
import { loadable } from '../loadable';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { registerFeatures } from '../registry';
import { provideSessionService } from '../session/sessionServices';
import { UserSessionHelper } from '../session/UserSessionHelper';
import { logOut } from '../store/actions';
import { AppActionTypes } from '../store/actionTypes';
import { configureStore } from '../store/configureStore';
import { DrawerNavigator } from './DrawerNavigator';
import { followAppLink } from './followAppLink';
import { GlobalContext } from './GlobalContext';
import { openHome } from './openHome';

vi.mock('./followAppLink', () => ({ followAppLink: vi.fn() }));

const Stack = createStackNavigator();
const show = (text: string) => ({ load: async () => () => <Text>{text}</Text> });
const Login = () => <Text>login</Text>;
const Counts = () => <Text>{`unread ${useContext(GlobalContext).unreadConversationCount}`}</Text>;

const LazyHome = loadable<any>(async () => DrawerNavigator);

let store: ReturnType<typeof configureStore>;
const signIn = (userId: number) => {
  signInWith({}, { userId, allowOffline: () => false, getFullName: () => 'Ann', getThumbnailUrl: () => '' });
  const authenticatedUser = { userId };
  store.dispatch({
    type: AppActionTypes.LOGIN_SET_AUTH_USER,
    data: { authenticatedUser, isAuthenticated: true },
  });
};

beforeEach(async () => {
  store = configureStore();
  registerFeatures([{ screens: { HOME_VIEW: show('home'), JOURNEY_VIEW: show('journey') } }]);
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name={RouteNames.LOGIN_VIEW} component={Login} />
          <Stack.Screen name={RouteNames.DRAWER_HOME_VIEW} component={LazyHome as any} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
});

const root = fakeNavigation({
  replace: (name: string, params?: object) =>
    navigationRef.dispatch({ type: 'REPLACE', payload: { name, params } }),
});
const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

const alerts = vi.fn();
beforeEach(() => {
  alerts.mockClear();
  vi.spyOn(AppAlert, 'show').mockImplementation(alerts);
});

it('opens a linked screen over the home, with no login form below', async () => {
  act(() => signIn(1));
  act(() => openHome(root, { screen: RouteNames.JOURNEY_VIEW }));
  await screen.findByText('journey');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('JourneyView'));
  expect(rootRoutes()).toEqual(['DrawerHomeView']);
  act(() => navigationRef.goBack());
  await screen.findByText('home');
});

it('never shows a home again after its user has logged out', async () => {
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  const kept = navigationRef.getRootState()!;
  act(() => {
    root.replace(RouteNames.LOGIN_VIEW);
    store.dispatch(logOut());
  });
  await screen.findByText('login');

  // A browser's Back restores an older navigation state like this.
  act(() => navigationRef.resetRoot(kept));
  await waitFor(() => expect(rootRoutes()).toEqual(['LoginView']));

  act(() => signIn(2));
  act(() => navigationRef.resetRoot(kept));
  await screen.findByText('home');
  expect(navigationRef.getRootState()?.routes[0].key).not.toBe(kept.routes[0].key);
});

it('shows once that the session has ended, and leads to the login screen', async () => {
  const end = vi.fn();
  provideSessionService('chat', { isAvailable: () => true, start: () => {}, end });
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  const user = Object.assign(session.getAppUser(), { password: 'pass', refreshToken: 'again' });
  AppEvents.fire('ajax:failure', 401, '', '{"message":"Signed in elsewhere"}');
  AppEvents.fire('ajax:failure', 401, '', '');
  expect(alerts).toHaveBeenCalledTimes(1);
  const [{ message, onNeutral }] = alerts.mock.calls[0];
  expect(message).toBe('Signed in elsewhere');
  act(() => onNeutral());
  await screen.findByText('login');
  expect(rootRoutes()).toEqual(['LoginView']);
  expect(UserSessionHelper.isUserLoggedIn).toBe(false);
  expect(user).toMatchObject({ password: '', refreshToken: null });
  expect(end).toHaveBeenCalledTimes(1);

  AppEvents.fire('ajax:failure', 503);
  expect(alerts).toHaveBeenCalledTimes(1);
});

it('shows it again over a screen that a notification has opened since', async () => {
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  AppEvents.fire('ajax:failure', 401);
  act(() => frontScreen.set('module'));
  AppEvents.fire('ajax:failure', 401);
  AppEvents.fire('ajax:failure', 401);
  expect(alerts).toHaveBeenCalledTimes(2);
});

it('shows once that the service is not available, and again only after that was confirmed', async () => {
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  AppEvents.fire('ajax:failure', 503);
  AppEvents.fire('ajax:failure', 502);
  expect(alerts).toHaveBeenCalledTimes(1);
  alerts.mock.calls[0][0].onNeutral();
  AppEvents.fire('ajax:failure', 503);
  expect(alerts).toHaveBeenCalledTimes(2);
});

it('on iPhones, leaves an ended session only once the alert about it has gone', async () => {
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  AppEvents.fire('ajax:failure', 401);
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const closeAlert = leavingWindows.add();
  alerts.mock.calls[0][0].onNeutral();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(rootRoutes()).toEqual(['DrawerHomeView']);
  closeAlert();
  await screen.findByText('login');
  expect(leavingWindows.areBeneathPage()).toBe(false);
});

it('leaves when the session ends in another tab, and nothing stored or chosen by this one reaches the next person', async () => {
  const { keyAuthResponse, keyOnboardingStatus } = StorageHelper.keys;
  await StorageHelper.setItem(keyOnboardingStatus, 'of the next person');
  act(() => signIn(1));
  CurrentLanguage.setLangSwitchedInLogin = true;
  act(() => openHome(root));
  await screen.findByText('home');
  const change = (key: string, newValue: string | null) =>
    act(() => window.dispatchEvent(new StorageEvent('storage', { key: `@KorvalEN:${key}`, newValue })));
  change(keyAuthResponse, 'a new sign-in of the same person');
  change(StorageHelper.keys.keyRefreshToken, null);
  expect(rootRoutes()).toEqual(['DrawerHomeView']);
  change(keyAuthResponse, null);
  await screen.findByText('login');
  expect(await StorageHelper.getItemOrNull(keyOnboardingStatus)).toBe('of the next person');
  expect(CurrentLanguage.isLangSwitchedInLogin).toBe(false);
});

it('signs somebody who came in offline in again without a message when the servers require it, but closes no activity', async () => {
  act(() => signIn(1));
  session.awaitUserToken();
  act(() => openHome(root));
  await screen.findByText('home');
  const activity = { index: 0, routes: [{ name: RouteNames.REVAMP_ACTIVITY_VIEW }] };
  const { mockRestore } = vi.spyOn(navigationRef, 'getRootState').mockReturnValue(activity as any);
  act(() => AppEvents.fire('ajax:failure', 401));
  mockRestore();
  expect(rootRoutes()).toEqual(['DrawerHomeView']);
  act(() => AppEvents.fire('ajax:failure', 401));
  await screen.findByText('login');
  expect(alerts).not.toHaveBeenCalled();
  session.forgetUserToken();
});

it('counts a conversation as unread until the user has read its last message', async () => {
  registerFeatures([{ screens: { HOME_VIEW: { load: async () => Counts } } }]);
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('unread 0');
  const hear = (sentBy: number, readBy = {}) =>
    act(() => AppEvents.fire('chat:messageReceived', 'key', { conversationId: 'c', sentBy, readBy }));
  hear(2);
  await screen.findByText('unread 1');
  hear(2, { a: { userId: 1 } });
  await screen.findByText('unread 0');
});

it('follows a link only after a box beneath the share sheet has closed', async () => {
  const subscribe = vi.spyOn(links, 'subscribe');
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  vi.spyOn(leavingWindows, 'areBeneathPage').mockReturnValue(true);
  const closeBox = holdInteractions();
  act(() => subscribe.mock.lastCall![0]('https://learn.test/'));
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(followAppLink).not.toHaveBeenCalled();
  closeBox();
  await waitFor(() => expect(followAppLink).toHaveBeenCalledOnce());
});

it('on iPhones, follows pressed links to its own screens, which the system would open in a browser', async () => {
  vi.mocked(followAppLink).mockClear();
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValue(['learn.test']);
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  act(() => signIn(1));
  act(() => openHome(root));
  await screen.findByText('home');
  const press = (address: string) => {
    const { getByRole, unmount } = render(<AppText linkify>{address}</AppText>);
    fireEvent.click(getByRole('link'));
    unmount();
  };
  press('https://learn.test/journey/5');
  expect(open).toHaveBeenCalledTimes(1);
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const forBrowsers = [
    'certificates/5.pdf',
    'l/careeradvancement',
    'l/landingpage/fullscreen/personalizedSkillsView/wheel',
    '#!/forms/5',
  ];
  for (const path of forBrowsers) press(`https://learn.test/${path}`);
  expect(open).toHaveBeenCalledTimes(5);
  press('https://learn.test/journey/5');
  await waitFor(() => expect(followAppLink).toHaveBeenCalledOnce());
  expect(open).toHaveBeenCalledTimes(5);
  // To follow the link, the app would now have to ask for the password.
  vi.spyOn(ApplicationSettingsHelper, 'forceRelogin', 'get').mockReturnValue(true);
  press('https://learn.test/journey/5');
  expect(open).toHaveBeenCalledTimes(6);
});
