import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { ModuleDetailsView } from './ModuleDetailsView';

vi.mock('../../social/chat/ChatConnectionHelper', () => ({
  ChatConnectionHelper: { forwardMessage: async () => undefined },
}));

const server = fakeServer();

beforeEach(() => {
  server.answer('', []);
  signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { isVersionEnabled: true } } }, { userId: 7 });
});

const Stack = createStackNavigator();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const draw = (params: object) =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name="Details"
            component={ModuleDetailsView as any}
            initialParams={params}
            options={({ route }: any) => ({
              headerRight: () => <Text onPress={() => route.params.openShareModal()}>Share it</Text>,
            })}
          />
          <Stack.Screen name={RouteNames.ACTIVITIES_VIEW}>{() => <Text>the player</Text>}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );

const pathOf = (moduleId: number) => `getSharedModuleForExploration/${moduleId}?isJourneyMode=false`;
const moduleData = (moduleId: number, versionNumber: number) => ({
  moduleData: { moduleId, moduleType: 1, name: `Knots ${versionNumber}`, versionNumber },
});

it('sends no request without a module', () => {
  draw({ moduleData: {} });
  expect(screen.getByText('Nothing to show yet')).toBeTruthy();
  expect(server.sent).toEqual([]);
});

it.each([
  ['by a reply that explains it', { errorCode: 2 }, 1],
  ['by its status', new Response('{}', { status: 403 }), 0],
  ['by an answer that holds none', null, 0],
])(
  'says that a module is closed to the learner, %s, offers no useless retry, and notifies the lists in the end',
  async (_, reply, alerts) => {
    server.answer(pathOf(5), reply);
    const page = draw({ moduleData: { moduleId: 5 } });
    await screen.findByText(/isn’t available to you/);
    expect(screen.queryByText('Try again')).toBeNull();
    expect(server.showAlert).toHaveBeenCalledTimes(alerts);
    const fire = vi.spyOn(AppEvents, 'fire');
    page.unmount();
    expect(fire).toHaveBeenCalledWith('refreshTodo');
  },
);

it('opens a module for an enrolled learner even when the service for approvals fails', async () => {
  signInWith(
    { [Id.SYSTEM_CONFIGURATION]: { approvalWorkflowConfiguration: { isEnabled: true } } },
    { userId: 7 },
  );
  server.answer(pathOf(5), { ...moduleData(5, 1), isEnrolledAlready: true });
  server.refuse('workflows', 503);
  draw({ moduleData: { moduleId: 5 } });
  fireEvent.click(await screen.findByText('Learn now'));
  await screen.findByText('the player');
});

it.each([
  ['a partner’s module, which has no list of activities', 7, true, ['Enroll reportees', 'Learn now']],
  ['one of the organisation’s own', 9, false, ['Enroll reportees']],
])('offers what managers need who are enrolled in %s', async (_, moduleId, isHostedModule, buttons) => {
  signInWith({}, { userId: 7, hasReportees: true });
  const { moduleData: record } = moduleData(moduleId, 1);
  server.answer(pathOf(moduleId), { moduleData: { ...record, isHostedModule }, isEnrolledAlready: true });
  draw({ moduleData: { moduleId } });
  await screen.findByText('Enroll reportees');
  expect(screen.queryAllByText(/^(Enroll reportees|Learn now)$/).map((one) => one.textContent)).toEqual(
    buttons,
  );
});

it('opens a live class for those who have waited on its page', async () => {
  const record = { moduleId: 8, moduleType: 2, isExternalProvider: true };
  const inState = (moduleState: number) => ({
    moduleData: { ...record, moduleState },
    isEnrolledAlready: true,
  });
  server.answer(pathOf(8), inState(1));
  draw({ moduleData: { moduleId: 8 } });
  await screen.findByText('Scheduled');
  server.answer(pathOf(8), inState(2));
  act(() => AppEvents.fire('liveClass:started', [{ liveSessionId: 8, isLiveV2: true }]));
  await screen.findByText('Learn now');
});

it.each([
  ['an outside provider’s class', 10, 50001, 'Learn now'],
  ['a class that was never announced to them', 11, 0, 'View'],
])('opens %s for those who have waited on its page', async (_, moduleId, moduleCourseType, button) => {
  const start = Date.now() + 600_000;
  const metaInformation = JSON.stringify({
    moduleCourseType,
    scheduledDate: new Date(start).toISOString(),
    sessionDuration: 60,
  });
  const inState = (moduleState: number) => ({
    moduleData: { moduleId, moduleType: 2, moduleState, metaInformation },
    isEnrolledAlready: true,
  });
  server.answer(pathOf(moduleId), inState(1));
  draw({ moduleData: { moduleId } });
  await screen.findByText('Scheduled');
  const now = vi.spyOn(Date, 'now');
  const wait = (minutes: number) => {
    now.mockReturnValue(start + minutes * 60_000);
    return act(async () => void document.dispatchEvent(new Event('visibilitychange')));
  };
  server.refuse(pathOf(moduleId), 503);
  await wait(1);
  expect(server.lines().filter((line) => line.includes(pathOf(moduleId)))).toHaveLength(2);
  expect(server.showSnackbar).not.toHaveBeenCalled();
  server.answer(pathOf(moduleId), inState(2));
  await wait(2);
  await screen.findByText(button);
  now.mockRestore();
});

it.each([
  ['offers to enrol again after somebody else has ended the enrolment', 'lostModule', false, 'Enroll now'],
  ['opens the module after an enrolment during a long absence', 'cameBackAfterLong', true, 'Learn now'],
] as const)('%s', async (_, change, isEnrolledAlready, button) => {
  server.answer(pathOf(5), { ...moduleData(5, 1), isEnrolledAlready: !isEnrolledAlready });
  draw({ moduleData: { moduleId: 5 } });
  await screen.findByText(isEnrolledAlready ? 'Enroll now' : 'Learn now');
  server.answer(pathOf(5), { ...moduleData(5, 1), isEnrolledAlready });
  act(() => fireRefreshEvents(change));
  await screen.findByText(button);
});

it('stays enrolled when a reply from before the enrolment arrives late', async () => {
  const free = { moduleData: { ...moduleData(6, 1).moduleData, isEnrolledInSkill: true } };
  server.answer(pathOf(6), free);
  draw({ moduleData: { moduleId: 6 } });
  const enroll = await screen.findByText('Enroll now');
  const answer = server.hold(pathOf(6));
  act(() => AppEvents.fire('refreshModuleDetailsView', true));
  server.answer('enrolltoSelfPacedModule', { status: true });
  fireEvent.click(enroll);
  await screen.findByText('Learn now');
  // On a bad connection, a reply may take up to a minute.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 50_000);
  await act(() => answer(free));
  await waitFor(() => expect(server.lines().filter((line) => line.includes(pathOf(6)))).toHaveLength(2));
  await act(async () => {});
  expect(screen.queryByText('Enroll now')).toBeNull();
  clock.mockRestore();
});

it('shows another version of a module that was found by a search, and shares it with a text of its own', async () => {
  server.answer(pathOf(5), moduleData(5, 2));
  server.answer(pathOf(4), moduleData(4, 1));
  server.answer('5/versions?isLearnerSearchView=true', [
    { versionNumber: 2, versionName: '2.0', moduleId: 5 },
    { versionNumber: 1, versionName: '1.0', moduleId: 4 },
  ]);
  vi.spyOn(AppHelper, 'isChatAvailable').mockReturnValue(true);
  const writeToChat = async () => {
    fireEvent.click(screen.getByText('Share it'));
    fireEvent.click(await screen.findByTestId('share-chat'));
    return screen.findByTestId<HTMLTextAreaElement>('share-chat-text');
  };
  draw({ moduleData: { moduleId: 5 }, isFromSearch: true });
  await screen.findByText('Version 2.0');
  fireEvent.change(await writeToChat(), { target: { value: 'About the second' } });
  fireEvent.click(screen.getByTestId('share-chat-next'));
  await waitFor(() => expect(screen.queryByTestId('share-chat')).toBeNull());
  fireEvent.click(await screen.findByText('Version 2.0'));
  const offered = await screen.findAllByRole('radio');
  expect(offered.map(({ textContent }) => textContent)).toEqual(['1.0', '2.0']);
  fireEvent.click(offered[0]);
  await screen.findByText('Loading details…');
  await screen.findByText('Knots 1');
  await waitFor(() => expect(screen.getByText('Version 1.0')).toBeTruthy());
  expect((await writeToChat()).value).not.toBe('About the second');
});
