import { DrawerStatusContext } from '@react-navigation/drawer';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { RouteNames } from '../../shell/RouteNames';
import { registerFeatures } from '../../shell/registry';
import * as logout from '../../shell/session/logOutFromApp';
import { configureStore } from '../../shell/store/configureStore';
import { afterInteractions } from '../../ui/interactions';
import { EnrolledReporteesOverlay } from './EnrolledReporteesOverlay';
import { HomeViewModals } from './HomeViewModals';

const { keys } = StorageHelper;
const Stack = createStackNavigator();
const navigation = createNavigationContainerRef<any>();
const server = fakeServer({
  selfpacedModuleApiUrl: 'https://modules.test',
  evaluationMicroServiceAPIUrl: 'https://evaluations.test',
});
const survey = { previewUrl: 'https://survey.test/', contextType: 3 };

vi.mock('../../shell/session/logOutFromApp', () => ({ logOutFromApp: vi.fn() }));
vi.mock('../../manager/evaluations/surveys/PendingStandaloneSurveyList', () => ({
  PendingStandaloneSurveyList: Surveys,
}));

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  server.answer('get-mapped-signature', { actionName: 'Our agreement', message: '<p>Please sign.</p>' });
  server.answer('user-consent', {});
  registerFeatures([{ screens: { SURVEY_VIEW: { load: async () => () => null } } }]);
  await StorageHelper.deleteItem(keys.keyAuthResponse);
});
afterEach(() => {
  registerFeatures([]);
  vi.useRealTimers();
});

const hasToSign = () =>
  StorageHelper.setItem(
    keys.keyAuthResponse,
    JSON.stringify({ userLoginESignature: [{ userContext: 2, signatureId: 71, entityType: 4 }] }),
  );
/** Advances the clock in steps: each pop-up starts its animation only when the one before has ended. */
async function settle() {
  for (let step = 0; step < 8; step++) await act(() => vi.advanceTimersByTimeAsync(250));
}

const Surveys = ({ standaloneSurveys }: any) => <Text>{standaloneSurveys[0].evaluationName}</Text>;
const Login = () => null;
const Home = (props: any) => (
  <DrawerStatusContext.Provider value="closed">
    <HomeViewModals {...props} />
  </DrawerStatusContext.Provider>
);

async function open(pendingSurveys: object[] = []) {
  const peopleEvaluationConfiguration = { surveysEnabled: true };
  signInWith(
    { [ApplicationSettingId.SYSTEM_CONFIGURATION]: { peopleEvaluationConfiguration } },
    { userId: 7, pendingSurveys },
  );
  render(
    <Provider store={configureStore()}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="Home" component={Home} />
          <Stack.Screen name={RouteNames.LOGIN_VIEW} component={Login} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  // The pop-ups' code is really imported, which the fake clock doesn't speed up.
  await act(() => vi.dynamicImportSettled());
  await settle();
}

it('asks for consent before anything else, and keeps asking when the logout fails', async () => {
  await hasToSign();
  vi.mocked(logout.logOutFromApp).mockRejectedValueOnce(false).mockResolvedValueOnce(true);
  await open([{ ...survey, feedbackName: 'Knots' }]);
  expect(screen.getByText('Please sign.')).toBeTruthy();
  expect(screen.queryByText(/Knots/)).toBeNull();

  fireEvent.click(screen.getByTestId('consent-decline'));
  await settle();
  expect(screen.getByText('Please sign.')).toBeTruthy();
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);

  fireEvent.keyDown(document.body, { key: 'Escape' });
  await settle();
  expect(screen.queryByText('Please sign.')).toBeNull();
  expect(logout.logOutFromApp).toHaveBeenCalledTimes(2);
});

it('asks for consent later when its text could not be loaded at first', async () => {
  await hasToSign();
  const recover = server.refuse('get-mapped-signature');
  await open();
  expect(screen.queryByText('Please sign.')).toBeNull();
  recover();
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  await act(() => vi.dynamicImportSettled());
  await settle();
  expect(screen.getByText('Please sign.')).toBeTruthy();
});

it('does not ask for a survey that was answered elsewhere while the pop-up waited', async () => {
  const surveys = [{ evaluationType: 3, isMandatory: true, evaluationName: 'Safety' }];
  server.answer('getMyPendingEvaluations', surveys);
  await open();
  expect(screen.getByText('Safety')).toBeTruthy();

  act(() => navigation.navigate(RouteNames.LOGIN_VIEW));
  await settle();
  act(() => AppEvents.fire('standaloneSurvey:refresh'));
  server.answer('getMyPendingEvaluations', []);
  act(() => navigation.goBack());
  await settle();
  expect(screen.queryByText('Safety')).toBeNull();
});

it.each([
  [200, 0],
  [400, 1],
])(
  'goes on after an accepted consent (answer %i), and says when it was not saved',
  async (status, notices) => {
    if (status !== 200) server.refuse('user-consent', status);
    await hasToSign();
    await open([
      { ...survey, feedbackName: 'Knots' },
      { ...survey, feedbackName: 'Ropes' },
    ]);
    fireEvent.click(screen.getByTestId('consent-accept'));
    await settle();
    expect(screen.queryByText('Please sign.')).toBeNull();
    expect(server.showSnackbar).toHaveBeenCalledTimes(notices);
    for (const name of [/Knots/, /Ropes/]) {
      expect(screen.getByText(name)).toBeTruthy();
      fireEvent.click(screen.getByText('Later'));
      await settle();
    }
    expect(screen.queryByText('Later')).toBeNull();
  },
);

it('closes the open pop-up on iOS before a running class asks to be joined', async () => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const ask = vi.fn(() => expect(screen.queryByText(/Knots/)).toBeNull());
  AppEvents.bind('liveClass:liveModuleStatusIOS', ask);
  await open([{ ...survey, feedbackName: 'Knots' }]);
  expect(screen.getByText(/Knots/)).toBeTruthy();
  act(() => AppEvents.fire('liveClass:liveClassAvailable', true));
  await settle();
  expect(ask).toHaveBeenCalledOnce();
  AppEvents.unbind('liveClass:liveModuleStatusIOS', ask);
  vi.restoreAllMocks();
});

it('shows notifications before other pop-ups, and each of those that came together', async () => {
  await open([{ ...survey, feedbackName: 'Knots' }]);
  expect(screen.getByText(/Knots/)).toBeTruthy();
  act(() => {
    AppEvents.fire('notification:invalid');
    AppEvents.fire('notification:invalid');
  });
  await act(() => vi.dynamicImportSettled());
  await settle();
  expect(screen.queryByText(/Knots/)).toBeNull();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await settle();
  fireEvent.click(screen.getByTestId('invalid-notification-close'));
  await settle();
  expect(screen.getByText(/Knots/)).toBeTruthy();
});

it('says at once on another screen that a notification is no longer valid, and not again at home', async () => {
  await open();
  act(() => navigation.navigate(RouteNames.LOGIN_VIEW));
  act(() => AppEvents.fire('notification:invalid'));
  await settle();
  expect(server.showSnackbar).toHaveBeenCalledOnce();

  act(() => navigation.goBack());
  await settle();
  expect(screen.queryByTestId('invalid-notification-close')).toBeNull();

  // The notification centre closes at this event, and leaves the pop-up to the home.
  act(() => navigation.navigate(RouteNames.LOGIN_VIEW));
  const close = () => navigation.goBack();
  AppEvents.bind('notification:invalid', close);
  act(() => AppEvents.fire('notification:invalid'));
  AppEvents.unbind('notification:invalid', close);
  await settle();
  expect(screen.getByTestId('invalid-notification-close')).toBeTruthy();
  expect(server.showSnackbar).toHaveBeenCalledOnce();
});

it('closes the open pop-up while a tapped notification opens its screen, and shows it again afterwards', async () => {
  await open([{ ...survey, feedbackName: 'Knots' }]);
  const lead = vi.fn(() => expect(screen.queryByText(/Knots/)).toBeNull());
  act(() => AppEvents.fire('screen:makeRoom'));
  afterInteractions(lead);
  await act(() => vi.advanceTimersByTimeAsync(750));
  expect(lead).toHaveBeenCalledOnce();
  await settle();
  expect(screen.getByText(/Knots/)).toBeTruthy();
});

it('gives its place to the box of a notification, however late that has loaded, and takes it back afterwards', async () => {
  await open([{ ...survey, feedbackName: 'Knots' }]);
  server.answer('reportees', { data: [{ userName: 'kofi', userFullName: 'Kofi Mensah' }] });
  const onClose = vi.fn();
  render(<EnrolledReporteesOverlay data={{ title: '1 person' }} onClose={onClose} />);
  await settle();
  expect(screen.getByText('1 person')).toBeTruthy();
  expect(screen.queryByText(/Knots/)).toBeNull();
  fireEvent.click(screen.getByTestId('enrolled-reportees-close'));
  await settle();
  expect(onClose).toHaveBeenCalledOnce();
  expect(screen.getByText(/Knots/)).toBeTruthy();
});
