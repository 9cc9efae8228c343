import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ActivityTypes } from '../../core/activityTypes';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents, refreshEvents } from '../../core/events/refreshEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { forgetOwnWrites } from '../../core/requests/ownWrites';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { downloadedModules } from '../../modules/downloads/downloadedModules';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import { notifyEnrolled } from '../../modules/ownEnrolments';
import { navigationRef } from '../../shell/navigation/navigationRef';
import { RouteNames } from '../../shell/RouteNames';
import { registerFeatures } from '../../shell/registry';
import { ActivityPlayerHelpers } from '../ActivityPlayerHelpers';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { ActivityView } from '../activity/ActivityView';
import { noteUsage } from '../analytics/usageUnderWay';
import { moduleEndSteps, type SignatureSheetProps } from '../completion/moduleEndSteps';
import { player } from '../feature';
import { forgetProgress } from '../forgetProgress';
import { rememberModuleReset } from '../moduleResets';
import { ActivitiesContainerView } from './ActivitiesContainerView';

const Stack = createStackNavigator();
const navigation = createNavigationContainerRef<any>();
const server = fakeServer();
// Modules need no signature here unless a test sets one.
moduleEndSteps.signature = null;
let open: ActivityPlayerProps;

const Player = (props: ActivityPlayerProps) => {
  open = props;
  return <Text>{`playing ${props.activityName}`}</Text>;
};

let sign: () => void;
let closeSignature: () => void;
const Signature = ({ onSave, cancelOnPress, eSignDetails }: SignatureSheetProps) => {
  sign = onSave;
  closeSignature = cancelOnPress;
  return <Text>{String(eSignDetails.message)}</Text>;
};

const activity = (activityId: number, more: object = {}) => ({
  activityId,
  name: `Part ${activityId}`,
  activityType: ActivityTypes.DIGITAL_WHITEBOARD,
  volume: 1,
  estimatedDuration: 60,
  isCompleted: false,
  isInProgress: false,
  isValid: true,
  ...more,
});
const module = (more: object = {}) => ({
  moduleId: 9,
  moduleType: 1,
  name: 'Working at height',
  isComplete: false,
  activities: [activity(1), activity(2)],
  ...more,
});

beforeEach(() => {
  vi.clearAllMocks();
  signInWith({}, { userId: 3, userName: 'mila', clientSegment: 'Online', allowOffline: () => false });
  server.answer('', '""');
  server.answer('getModuleWithActivitiesForLearner', module());
  server.answer('getPointsEarnedForModule', { completionPoints: 50, onTimePoints: 10 });
  registerFeatures([{ players: { [ActivityTypes.DIGITAL_WHITEBOARD]: { load: async () => Player } } }]);
});

const show = (params: object = {}) => {
  const selectedModule = { moduleId: 9, moduleType: 1 };
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name="Start">{() => <Text>start</Text>}</Stack.Screen>
        <Stack.Screen name={RouteNames.ACTIVITIES_VIEW} component={ActivitiesContainerView as any} />
        <Stack.Screen
          name={RouteNames.REVAMP_ACTIVITY_VIEW}
          component={ActivityView as any}
          getId={player.screens?.REVAMP_ACTIVITY_VIEW?.getId}
        />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule, ...params }));
};
const where = () => navigation.getCurrentRoute()?.name;
const complete = () =>
  act(() => open.onUpdateActivityConsumed(open.activityId, open.activityId, open.displayedActivityId));

it('leads from one activity to the next, back to the list, and shows the points', async () => {
  const fire = vi.spyOn(AppEvents, 'fire');
  const onGoBack = vi.fn();
  show({ onGoBack });
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  expect(open).toMatchObject({
    isNewActivity: true,
    estimatedDuration: 60_000,
    moduleId: 9,
    totalNoOfActivities: 2,
  });
  complete();
  act(() => open.onNext());
  await screen.findByText('playing Part 2');
  expect(open.isThisTheLastActivityToComplete).toBe(true);
  complete();
  act(() => open.onNext());
  await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('60');

  fireEvent.click(screen.getByTestId('module-points-close'));
  // Leaving in another way than with the player's own button must report the same events.
  act(() => navigation.goBack());
  await waitFor(() => expect(where()).toBe('Start'));
  expect(onGoBack).toHaveBeenCalledTimes(1);
  const fired = fire.mock.calls
    .map(([name]) => name)
    .filter((name) => name !== 'onActivityConsumedOrCompleted');
  expect(fired).toEqual(['moduleCompleted', ...refreshEvents.closedModule]);
});

it('notifies all lists when the learner repeats a quiz and leaves it half-done', async () => {
  const done = { isCompleted: true, isInProgress: true };
  server.answer('getModuleWithActivitiesForLearner', module({ activities: [activity(1, done)] }));
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  act(() => open.onResetQuiz());
  const fire = vi.spyOn(AppEvents, 'fire');
  act(() => navigation.dispatch(StackActions.popToTop()));
  await waitFor(() => expect(fire).toHaveBeenCalledWith('refreshTodo'));
});

it('continues with the next activity when a notification has already opened it, and then returns to the list', async () => {
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(() => navigation.getRootState());
  show();
  act(() => navigation.goBack());
  const { DIGITAL_WHITEBOARD: activityType } = ActivityTypes;
  act(() =>
    navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, {
      activity: { activityId: 2, activityType, name: 'of the notification' },
    }),
  );
  const selectedModule = { moduleId: 9, moduleType: 1 };
  act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule }));
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  act(() => open.onNext());
  await screen.findByText('playing of the notification');
  expect(open).toMatchObject({ currentActivityIndex: 1, totalNoOfActivities: 2 });
  act(() => open.onBack());
  await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
  vi.restoreAllMocks();
});

it('opens the activity that a teacher launches, not a partner’s open one with the same id', async () => {
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockImplementation(() => navigation.getRootState());
  show();
  const { DIGITAL_WHITEBOARD: activityType } = ActivityTypes;
  const ofPartner = { activityId: 1, activityType, name: 'of a partner' };
  act(() =>
    navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, {
      activity: ofPartner,
      moduleId: 3,
      isHostedModule: true,
    }),
  );
  const selectedModule = { moduleId: 9, moduleType: 2, activityToTrigger: 1, liveSessionId: 5 };
  act(() => navigation.dispatch(StackActions.push(RouteNames.ACTIVITIES_VIEW, { selectedModule })));
  expect(await screen.findByText('playing Part 1')).toBeTruthy();
  vi.restoreAllMocks();
});

it('shows in the module’s list what the learner has completed in a live class', async () => {
  show();
  await screen.findByTestId('activity-2');
  expect(screen.queryByText('Completed')).toBeNull();
  const selectedModule = { moduleId: 9, moduleType: 2, liveSessionId: 7, activityToTrigger: 2 };
  act(() => navigation.dispatch(StackActions.push(RouteNames.ACTIVITIES_VIEW, { selectedModule })));
  await screen.findByText('playing Part 2');
  complete();
  server.answer(
    'getModuleWithActivitiesForLearner',
    module({ activities: [activity(1), activity(2, { isCompleted: true })] }),
  );
  act(() => open.onBack());
  await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
  act(() => navigation.goBack());
  expect(await screen.findByText('Completed')).toBeTruthy();
});

it.each([
  ['a notification has opened one of its activities, and the learner completes it', complete],
  [
    'the server refuses one of its activities, as after its author has removed it',
    () => act(() => ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities({ status: 404 })),
  ],
])('loads the module again after %s', async (_, change) => {
  show();
  await screen.findByTestId('activity-2');
  act(() => navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, { activity: activity(1) }));
  await screen.findByText('playing Part 1');
  change();
  server.answer('getModuleWithActivitiesForLearner', module({ activities: [activity(1)] }));
  act(() => open.onBack());
  await waitFor(() => expect(screen.queryByTestId('activity-2')).toBeNull());
});

it('doesn’t load the module again after an activity that isn’t on the device', async () => {
  show();
  await screen.findByTestId('activity-2');
  server.sent = [];
  act(() => session.setOnlineStatus(false));
  act(() => ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities({ status: 200 }));
  act(() => session.setOnlineStatus(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(server.lines().join()).not.toContain('getModuleWithActivitiesForLearner');
});

it.each([
  ['keeps a completion that the server’s reply lacks', true, 1],
  ['takes back what was completed offline if the server has refused it', false, 0],
])('%s', async (_, isOnline, count) => {
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  session.setOnlineStatus(isOnline);
  complete();
  session.setOnlineStatus(true);
  act(() => open.onBack());
  await screen.findByText('Completed');
  const activities = [activity(1, { name: 'Loaded anew' }), activity(2)];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  act(() => void AppEvents.fire('refreshAfterScromActivityCompletion'));
  await screen.findByText('Loaded anew');
  expect(screen.queryAllByText('Completed')).toHaveLength(count);
});

it('shows nothing as completed in another version of the module, though both have the same activity', async () => {
  const versionList = [2, 1].map((number) => ({
    versionNumber: number,
    versionName: `${number}.0`,
    moduleId: 8 + number,
  }));
  const version = (number: number) =>
    module({
      moduleId: 8 + number,
      versionNumber: number,
      versionDetail: { versionNumber: number },
      versionList,
    });
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { isVersionEnabled: true } } },
    { userName: 'mila', allowOffline: () => false },
  );
  server.answer('ForLearner/9/', version(1));
  server.answer('ForLearner/10/', version(2));
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  act(() => open.onBack());
  await screen.findByText('Completed');
  fireEvent.click(screen.getByText('Version 1.0'));
  fireEvent.click(screen.getByText('2.0'));
  await screen.findByText('Version 2.0');
  expect(screen.queryByText('Completed')).toBeNull();
});

it('still knows what was completed when the module opens again, though the server does not yet', async () => {
  const inOrder = module({ metaInformation: '{"maintainSequence":true}', activityIdToTrigger: 1 });
  server.answer('getModuleWithActivitiesForLearner', inOrder);
  const openAgain = async (params: object = {}) => {
    act(() => navigation.dispatch(StackActions.popToTop()));
    act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule, ...params }));
    await screen.findByTestId('activity-1');
  };
  const selectedModule = { moduleId: 9, moduleType: 1 };
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();

  await openAgain();
  expect(screen.queryByText('Completed')).toBeTruthy();
  fireEvent.click(screen.getByTestId('activity-2'));
  await screen.findByText('playing Part 2');
  await openAgain({ isHostedModule: true });
  expect(screen.queryByText('Completed')).toBeNull();

  await openAgain();
  fireEvent.click(screen.getByTestId('activity-2'));
  await screen.findByText('playing Part 2');
  complete();
  act(() => open.onBack());
  await screen.findByTestId('module-points-total');
  server.sent = [];
  await openAgain();
  await screen.findByTestId('rate-module');
  expect(server.lines().filter((line) => line.includes('getPointsEarned'))).toEqual([]);

  await Module.onUnEnrollModule(9);
  await openAgain();
  expect(screen.queryByText('Completed')).toBeNull();
});

it.each([
  ['is left at once', false],
  ['is in front again', true],
])('begins a module anew that a coaching has reset over it, whether it %s', async (_, isShownAgain) => {
  signInWith({}, { userId: 3, userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  await OfflineHelper.persistModuleData('mila', module());
  const isKeptAsDone = async () => (await downloadedModules())[0].activities[0].isCompleted;
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  await waitFor(async () => expect(await isKeptAsDone()).toBe(true));
  forgetOwnWrites();
  act(() => void AppEvents.fire('module:reset', 9));
  await forgetProgress(9);
  if (isShownAgain) {
    act(() => open.onBack());
    await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
    await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
  }
  const fire = vi.spyOn(AppEvents, 'fire');
  act(() => navigation.dispatch(StackActions.popToTop()));
  await waitFor(() => expect(fire).toHaveBeenCalledWith('refreshTodo'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(await isKeptAsDone()).toBe(false);
});

it.each([
  ['was completed before', true],
  ['was completed just now', false],
])('ends a module anew that a coaching has reset over it, although it %s', async (_, wasComplete) => {
  const begun = { isCompleted: true, isInProgress: true };
  const done = module({ isComplete: true, activities: [activity(1, begun), activity(2, begun)] });
  if (wasComplete) server.answer('getModuleWithActivitiesForLearner', done);
  const takeAll = async () => {
    fireEvent.click(await screen.findByTestId('activity-1'));
    await screen.findByText('playing Part 1');
    complete();
    act(() => open.onNext());
    await screen.findByText('playing Part 2');
    complete();
    act(() => open.onBack());
    await screen.findByTestId('module-points-total');
  };
  show();
  if (!wasComplete) {
    await takeAll();
    fireEvent.click(screen.getByTestId('module-points-close'));
  }
  await waitFor(() => expect(screen.queryAllByText('Completed')).toHaveLength(2));
  server.answer('getModuleWithActivitiesForLearner', module());
  forgetOwnWrites();
  act(() => void AppEvents.fire('module:reset', 9));
  await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
  const fire = vi.spyOn(AppEvents, 'fire');
  expect(screen.queryByTestId('module-points-total')).toBeNull();
  await takeAll();
  expect(fire).toHaveBeenCalledWith('moduleCompleted', 9);
});

it('begins a module anew that was just reset, though the server still sends the old progress', async () => {
  const done = { isCompleted: true, isInProgress: true };
  const old = module({ isComplete: true, activities: [activity(1, done), activity(2, done)] });
  server.answer('getModuleWithActivitiesForLearner', old);
  rememberModuleReset(9);
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  expect(screen.queryByText('Completed')).toBeNull();
  await screen.findByText('playing Part 1');
  complete();
  act(() => void AppEvents.fire('refreshAfterScromActivityCompletion'));
  act(() => open.onBack());
  await waitFor(() => expect(screen.queryAllByText('Completed')).toHaveLength(1));
  act(() => navigation.dispatch(StackActions.popToTop()));
  const selectedModule = { moduleId: 9, moduleType: 1 };
  act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule, isHostedModule: true }));
  await waitFor(() => expect(screen.queryAllByText('Completed')).toHaveLength(2));
});

it('opens a module that the learner has just joined, though the server refuses it at first', async () => {
  notifyEnrolled(9);
  const replies = [{ errorCode: LearnerModule.accessabilityErrorCodes.NOT_ENROLLED }, module()];
  server.answer('getModuleWithActivitiesForLearner', () => replies.shift());
  show();
  await screen.findByTestId('activity-1');
});

it('keeps the old progress of a module that was just reset out of its copy for offline', async () => {
  signInWith({}, { userId: 3, userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const done = { isCompleted: true, isInProgress: true };
  server.answer(
    'getModuleWithActivitiesForLearner',
    module({ isComplete: true, activities: [activity(1, done)] }),
  );
  rememberModuleReset(9);
  show();
  await screen.findByTestId('activity-1');
  session.setOnlineStatus(false);
  const kept = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(9);
  expect([kept.isComplete, kept.activities?.[0]?.isCompleted]).toEqual([false, false]);
});

it('shows what was done since a reset on another device once the server has caught up', async () => {
  const done = { isCompleted: true, isInProgress: true };
  server.answer(
    'getModuleWithActivitiesForLearner',
    module({ activities: [activity(1, done), activity(2)] }),
  );
  rememberModuleReset(9);
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 7000);
  show();
  await screen.findByText('Completed');
  now.mockRestore();
});

it('shows what was completed on another device during a long absence', async () => {
  show();
  await screen.findByTestId('activity-1');
  const activities = [activity(1, { isCompleted: true }), activity(2)];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText('Completed');
});

it('opens a quiz again in the language in which it was taken, and resets it for another try', async () => {
  const version = (id: number, contentLanguage: string) =>
    activity(id, { mappingMetadata: { groupId: 'a', contentLanguage } });
  const activities = [version(1, 'en'), version(2, 'fr')];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  show();
  const press = async () => fireEvent.click(await screen.findByTestId('activity-1'));
  await press();
  await screen.findByText('playing Part 1');
  act(() => {
    open.onChangeLanguage(2, 'fr');
    open.onUpdateActivityConsumed(1, 2, 1);
    open.onBack();
  });
  await screen.findByText('Completed');
  for (const _ of ['second visit', 'third visit']) {
    await press();
    await screen.findByText('playing Part 2');
    act(() => open.onBack());
    await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
  }
  await press();
  await screen.findByText('playing Part 2');
  act(() => {
    open.onResetQuiz();
    open.onBack();
  });
  await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
});

it('shows points that arrive late only when the list is in front again', async () => {
  const activities = [activity(1), activity(2, { isMandatory: false })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  const send = server.hold('getPointsEarnedForModule');
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  act(() => open.onBack());
  await waitFor(() => expect(server.lines().at(-1)).toContain('getPointsEarnedForModule'));
  fireEvent.click(await screen.findByTestId('activity-2'));
  await screen.findByText('playing Part 2');
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  await act(async () => {
    void send({ completionPoints: 50 });
    await new Promise((resolve) => setTimeout(resolve, 700));
  });
  expect(screen.queryByTestId('module-points-total')).toBeNull();
  act(() => open.onBack());
  await screen.findByTestId('module-points-total');
});

it.each([
  ['the server is out of reach', () => server.refuse('getPointsEarnedForModule', 502)],
  ['the server doesn’t know of the completion', () => server.answer('getPointsEarnedForModule', {})],
  ['code can’t be loaded', () => void (moduleEndSteps.signature = () => Promise.reject(new Error()))],
])('shows the points once queued progress has arrived, although %s at first', async (_, cut) => {
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  cut();
  show();
  await screen.findByTestId('activity-1');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByTestId('module-points-total')).toBeNull();
  moduleEndSteps.signature = null;
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  act(() => fireRefreshEvents('sentOfflineWork'));
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('50');
});

it('asks for the points again if queued progress has arrived while the server was counting them', async () => {
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  const send = server.hold('getPointsEarnedForModule');
  show();
  await waitFor(() => expect(server.lines().at(-1)).toContain('getPointsEarnedForModule'));
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  act(() => fireRefreshEvents('sentOfflineWork'));
  await act(() => send({}));
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('50');
});

it('reports a module without points as completed only once, even if that reloads the learner’s lists', async () => {
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  server.answer('getPointsEarnedForModule', {});
  // A coaching below the module does this when it enrols the learner in its other modules.
  const handleCompleted = vi.fn(() => {
    if (handleCompleted.mock.calls.length < 5) setTimeout(() => act(() => fireRefreshEvents('closedModule')));
  });
  AppEvents.bind('moduleCompleted', handleCompleted);
  show();
  await screen.findByTestId('activity-1');
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  AppEvents.unbind('moduleCompleted', handleCompleted);
  expect(handleCompleted).toHaveBeenCalledTimes(1);
});

it.each([
  ['before it is loaded again', true],
  ['after it was loaded again', false],
])('doesn’t report a module without points as completed once it was reset, %s', async (_, isEarly) => {
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  moduleEndSteps.signature = () => Promise.reject(new Error());
  show();
  await screen.findByText('Completed');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  moduleEndSteps.signature = null;
  const fire = vi.spyOn(AppEvents, 'fire');
  const load = server.hold('getModuleWithActivitiesForLearner');
  const reload = async () => {
    await act(() => load(module()));
    await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
  };
  act(() => void AppEvents.fire('module:reset', 9));
  if (!isEarly) await reload();
  act(() => fireRefreshEvents('closedModule'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  if (isEarly) await reload();
  expect(fire).not.toHaveBeenCalledWith('moduleCompleted', 9);
});

it('no longer asks for the signature of a module once a coaching has reset it', async () => {
  moduleEndSteps.signature = async () => ({
    isEsignRequired: async () => ({ message: 'I was there' }),
    EsignatureModal: Signature,
  });
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  show();
  await screen.findByText('I was there');
  server.answer('getModuleWithActivitiesForLearner', module());
  act(() => void AppEvents.fire('module:reset', 9));
  await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
  expect(screen.queryByText('I was there')).toBeNull();
  moduleEndSteps.signature = null;
});

it.each([
  ['before the points come', true],
  ['while they are on show', false],
])('shows the points once and never without them when the module is loaded anew %s', async (_, isBefore) => {
  const reload = (name: string) => {
    const activities = [activity(1, { isCompleted: true, name })];
    server.answer('getModuleWithActivitiesForLearner', module({ activities }));
    act(() => void AppEvents.fire('refreshAfterQuizV2Complete'));
    return screen.findByText(name);
  };
  const points = { completionPoints: 50 };
  const isPointsAskedFor = (times: number) =>
    waitFor(() =>
      expect(server.lines().filter((line) => line.includes('getPointsEarnedForModule'))).toHaveLength(times),
    );
  const sendFirst = server.hold('getPointsEarnedForModule');
  show();
  await screen.findByTestId('activity-1');
  await reload('Done');
  await isPointsAskedFor(1);
  if (isBefore) {
    const sendSecond = server.hold('getPointsEarnedForModule');
    await reload('Loaded anew');
    await isPointsAskedFor(2);
    await act(async () => {
      void sendFirst(points);
      await new Promise((resolve) => setTimeout(resolve, 700));
    });
    expect(screen.queryByTestId('module-points-close')).toBeNull();
    await act(() => sendSecond(points));
  } else await act(() => sendFirst(points));
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('50');
  await reload('Once more');
  expect(screen.getByTestId('module-points-total').textContent).toBe('50');
  fireEvent.click(screen.getByTestId('module-points-close'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
  await waitFor(() => expect(screen.queryByTestId('module-points-close')).toBeNull());
});

it('shows the points once when the module is signed during a second check for its signature', async () => {
  const record = { message: 'I was there', signedOn: '0001-01-01T00:00:00' };
  let endCheck = (_: false) => {};
  const secondCheck = new Promise<false>((resolve) => {
    endCheck = resolve;
  });
  const isEsignRequired = vi.fn().mockResolvedValueOnce(record).mockReturnValue(secondCheck);
  moduleEndSteps.signature = async () => ({ isEsignRequired, EsignatureModal: Signature });
  const activities = [activity(1, { isCompleted: true }), activity(2, { isMandatory: false })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  show();
  await screen.findByText('I was there');
  fireEvent.click(screen.getByTestId('activity-2'));
  await screen.findByText('playing Part 2');
  act(() => open.onBack());
  await waitFor(() => expect(isEsignRequired).toHaveBeenCalledTimes(2));

  const sendFirst = server.hold('getPointsEarnedForModule');
  act(() => sign());
  await act(async () => {});
  const sendSecond = server.hold('getPointsEarnedForModule');
  await act(async () => endCheck(false));
  await act(() => sendFirst({ completionPoints: 50 }));
  fireEvent.click(await screen.findByTestId('module-points-close'));
  await waitFor(() => expect(screen.queryByTestId('module-points-close')).toBeNull());
  await act(async () => {
    void sendSecond({ completionPoints: 50 });
    await new Promise((resolve) => setTimeout(resolve, 700));
  });
  expect(screen.queryByTestId('module-points-close')).toBeNull();
});

it('opens only once the usage of other modules is no longer on its way: the server may need it', async () => {
  signInWith({}, { userId: 3, userName: 'mila', allowOffline: () => true });
  const request = Promise.withResolvers();
  noteUsage(70, request.promise);
  show();
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(server.sent).toEqual([]);
  request.reject();
  await screen.findByTestId('activity-1');
});

it('asks for the signature only once the usage of its activities is no longer on its way', async () => {
  const isEsignRequired = vi.fn(async () => ({ message: 'I was there' }));
  moduleEndSteps.signature = async () => ({ isEsignRequired, EsignatureModal: Signature });
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  const [own, other] = [Promise.withResolvers(), Promise.withResolvers()];
  noteUsage(1, own.promise);
  noteUsage(70, other.promise);
  show();
  await screen.findByText('Completed');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(isEsignRequired).not.toHaveBeenCalled();
  own.reject();
  await screen.findByText('I was there');
  other.reject();
});

it('still knows what was completed while its usage is under way for nearly a minute', async () => {
  show();
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  const request = Promise.withResolvers();
  noteUsage(1, request.promise);
  complete();
  act(() => navigation.dispatch(StackActions.popToTop()));
  vi.setSystemTime(Date.now() + 50_000);
  act(() =>
    navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule: { moduleId: 9, moduleType: 1 } }),
  );
  await screen.findByText('Completed');
  vi.useRealTimers();
  request.reject();
});

it('asks for the signature at the next opening if the module was left before its usage had arrived', async () => {
  const isEsignRequired = vi.fn(async () => ({ message: 'I was there' }));
  moduleEndSteps.signature = async () => ({ isEsignRequired, EsignatureModal: Signature });
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  const request = Promise.withResolvers();
  noteUsage(1, request.promise);
  const leave = async () => {
    act(() => navigation.goBack());
    await waitFor(() => expect(where()).toBe('Start'));
  };
  const open = async () => {
    act(() =>
      navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule: { moduleId: 9, moduleType: 1 } }),
    );
    await screen.findByText('Completed');
  };
  show();
  await screen.findByText('Completed');
  await leave();
  request.reject();
  await waitFor(() => expect(isEsignRequired).toHaveBeenCalledTimes(1));
  server.answer('getModuleWithActivitiesForLearner', module({ activities, isComplete: true }));
  isEsignRequired.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await open();
  await waitFor(() => expect(isEsignRequired).toHaveBeenCalledTimes(2));
  act(() => fireRefreshEvents('sentOfflineWork'));
  await screen.findByText('I was there');
  expect(screen.queryByTestId('rate-module')).toBeNull();
  await leave();
  await open();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText('I was there')).toBeNull();
});

it.each<[string, Record<string, number> | null]>([
  ['shows the points at the next opening if the module was left before they came', { completionPoints: 50 }],
  ['asks for points that a module doesn’t have only until the server counts it as completed', {}],
  ['asks for them only until then, even if the reply is empty', null],
])('%s', async (_, points) => {
  moduleEndSteps.signature = null;
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 12, activities }));
  server.answer('getPointsEarnedForModule', points);
  const selectedModule = { moduleId: 12, moduleType: 1 };
  const requests = () => server.lines().filter((line) => line.includes('getPointsEarnedForModule')).length;
  const isAskedFor = (times: number) => waitFor(() => expect(requests()).toBe(times));
  const leave = async () => {
    act(() => navigation.goBack());
    await waitFor(() => expect(where()).toBe('Start'));
  };
  const openAgain = () => act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule }));
  show({ selectedModule });
  await isAskedFor(1);
  await leave();
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 12, activities, isComplete: true }));
  openAgain();
  await isAskedFor(2);
  if (points?.completionPoints) fireEvent.click(await screen.findByTestId('module-points-close'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  await leave();
  openAgain();
  await screen.findByTestId('rate-module');
  expect(requests()).toBe(2);
});

it('offers the rating of a completed module at once, even if its end has yet to be shown', async () => {
  const activities = [activity(1, { isCompleted: true })];
  const selectedModule = { moduleId: 14, moduleType: 1 };
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 14, activities }));
  const request = Promise.withResolvers();
  noteUsage(1, request.promise);
  show({ selectedModule });
  await screen.findByText('Completed');
  act(() => navigation.goBack());
  await waitFor(() => expect(where()).toBe('Start'));
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 14, activities, isComplete: true }));
  act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule }));
  await screen.findByTestId('rate-module');
  request.reject();
});

it('doesn’t show the points again after another look at the module without a connection', async () => {
  signInWith({}, { userId: 3, userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 13, activities }));
  const selectedModule = { moduleId: 13, moduleType: 1 };
  const openAgain = async (isOnline: boolean) => {
    act(() => navigation.goBack());
    await waitFor(() => expect(where()).toBe('Start'));
    forgetOwnWrites();
    server.isOffline = !isOnline;
    session.setOnlineStatus(isOnline);
    server.sent = [];
    act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule }));
    await screen.findByTestId('rate-module');
  };
  show({ selectedModule });
  fireEvent.click(await screen.findByTestId('module-points-close'));
  const expectNoPoints = async () => {
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(server.lines().join()).not.toContain('getPointsEarnedForModule');
  };
  await openAgain(false);
  server.isOffline = false;
  act(() => session.setOnlineStatus(true));
  act(() => AppEvents.fire('refreshCompletedModules'));
  await expectNoPoints();
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 13, activities, isComplete: true }));
  await openAgain(true);
  await expectNoPoints();
});

it('doesn’t show the end of a partner’s course again after it was loaded from its older copy', async () => {
  signInWith({}, { userId: 3, userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  server.answer('getModuleWithActivitiesForLearner', module({ activities: [activity(1)] }));
  show({ isHostedModule: true });
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  act(() => open.onBack());
  fireEvent.click(await screen.findByTestId('module-points-close'));
  forgetOwnWrites();
  const reload = (isOnline: boolean) => {
    session.setOnlineStatus(isOnline);
    act(() => void AppEvents.fire('refreshAfterScromActivityCompletion'));
  };
  reload(false);
  await waitFor(() => expect(screen.queryByText('Completed')).toBeNull());
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities, isComplete: true }));
  reload(true);
  await screen.findByText('Completed');
  await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
  expect(screen.queryByTestId('module-points-close')).toBeNull();
});

it('shows the points of a module that was completed offline before the app was ended', async () => {
  signInWith({}, { userId: 3, userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 15, activities }));
  await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(15, 1, false);
  server.isOffline = true;
  session.setOnlineStatus(false);
  show({ selectedModule: { moduleId: 15, moduleType: 1 } });
  await screen.findByTestId('rate-module');
  server.isOffline = false;
  act(() => session.setOnlineStatus(true));
  act(() => fireRefreshEvents('sentOfflineWork'));
  await screen.findByTestId('module-points-total');
});

it('doesn’t show the points again if the module is left after another look at an activity, before its usage has arrived', async () => {
  moduleEndSteps.signature = null;
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  show();
  fireEvent.click(await screen.findByTestId('module-points-close'));
  fireEvent.click(screen.getByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  const request = Promise.withResolvers<void>();
  noteUsage(1, request.promise);
  act(() => open.onBack());
  await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
  act(() => navigation.goBack());
  await waitFor(() => expect(where()).toBe('Start'));
  await act(async () => request.resolve());
  server.answer('getModuleWithActivitiesForLearner', module({ activities, isComplete: true }));
  act(() =>
    navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule: { moduleId: 9, moduleType: 1 } }),
  );
  await screen.findByText('Completed');
  await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
  expect(screen.queryByTestId('module-points-close')).toBeNull();
});

it('doesn’t report a module as completed that was reset while its usage was under way: a coaching would end', async () => {
  moduleEndSteps.signature = null;
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ activities }));
  const request = Promise.withResolvers<void>();
  noteUsage(1, request.promise);
  show();
  await screen.findByText('Completed');
  act(() => navigation.goBack());
  await waitFor(() => expect(where()).toBe('Start'));
  rememberModuleReset(9);
  const fire = vi.spyOn(AppEvents, 'fire');
  request.resolve();
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(fire).not.toHaveBeenCalledWith('moduleCompleted', 9);
});

it('shows the points only after the module was signed', async () => {
  const isEsignRequired = vi.fn(async () => ({ message: 'I was there', signedOn: '0001-01-01T00:00:00' }));
  moduleEndSteps.signature = async () => ({
    isEsignRequired,
    EsignatureModal: Signature,
  });
  server.answer(
    'getModuleWithActivitiesForLearner',
    module({ activities: [activity(1, { isCompleted: true })] }),
  );
  show();
  await screen.findByText('I was there');
  expect(screen.queryByTestId('rate-module')).toBeNull();
  act(() => sign());
  await screen.findByTestId('module-points-total');
  expect(isEsignRequired).toHaveBeenCalledWith(9);
  moduleEndSteps.signature = null;
});

it.each([
  ['before the points', 1],
  ['only after them', 2],
])(
  'asks for a signature %s, and shows and reports the end once, however often the learner returns',
  async (_, check) => {
    let checks = 0;
    moduleEndSteps.signature = async () => ({
      isEsignRequired: async () => ++checks === check && { message: 'I was there' },
      EsignatureModal: Signature,
    });
    const activities = [activity(1, { isCompleted: true })];
    const moduleId = 16 + check;
    server.answer('getModuleWithActivitiesForLearner', module({ moduleId, activities }));
    const fire = vi.spyOn(AppEvents, 'fire');
    const signRecord = async () => {
      await screen.findByText('I was there');
      act(() => {
        sign();
        // The sheet also closes after a signature.
        closeSignature();
      });
    };
    const comeBack = async () => {
      fireEvent.click(screen.getByTestId('activity-1'));
      await screen.findByText('playing Part 1');
      act(() => open.onBack());
      await waitFor(() => expect(where()).toBe(RouteNames.ACTIVITIES_VIEW));
    };
    show({ selectedModule: { moduleId, moduleType: 1 } });
    if (check === 1) await signRecord();
    fireEvent.click(await screen.findByTestId('module-points-close'));
    await comeBack();
    if (check === 2) await signRecord();
    await waitFor(() => expect(checks).toBe(2));
    await comeBack();
    await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
    expect(screen.queryByTestId('module-points-close')).toBeNull();
    expect(checks).toBe(2);
    expect(fire.mock.calls.filter(([name]) => name === 'moduleCompleted')).toHaveLength(1);
    moduleEndSteps.signature = null;
  },
);

/** Completes a module that the server counts as completed, but without its points so far. */
async function completeBeforePoints(moduleId: number) {
  const serve = (more: object) =>
    server.answer('getModuleWithActivitiesForLearner', module({ moduleId, ...more }));
  serve({ activities: [activity(1)] });
  server.answer('getPointsEarnedForModule', {});
  show({ selectedModule: { moduleId, moduleType: 1 } });
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  serve({ activities: [activity(1, { isCompleted: true, name: 'Loaded again' })], isComplete: true });
  act(() => void AppEvents.fire('refreshAfterScromActivityCompletion'));
  await screen.findByText('Loaded again');
  act(() => open.onBack());
  await waitFor(() => expect(server.lines().join()).toContain('getPointsEarnedForModule'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
}

it('shows points that come only with the signature, although the first check for it has failed', async () => {
  let checks = 0;
  moduleEndSteps.signature = async () => ({
    isEsignRequired: async () => ++checks > 1 && { message: 'I was there' },
    EsignatureModal: Signature,
  });
  await completeBeforePoints(19);
  fireEvent.click(screen.getByTestId('activity-1'));
  await screen.findByText('playing Loaded again');
  act(() => open.onBack());
  await screen.findByText('I was there');
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  act(() => sign());
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('50');
  moduleEndSteps.signature = null;
});

it('shows points that come only after the server has counted the module as completed', async () => {
  moduleEndSteps.signature = null;
  await completeBeforePoints(20);
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  fireEvent.click(screen.getByTestId('activity-1'));
  await screen.findByText('playing Loaded again');
  act(() => open.onBack());
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('50');
});

it('shows the points that are on their way while progress keeps reaching the server, and keeps them', async () => {
  const reload = (more: object) =>
    server.answer(
      'getModuleWithActivitiesForLearner',
      module({ activities: [activity(1, { isCompleted: true, ...more })] }),
    );
  reload({});
  const send = server.hold('getPointsEarnedForModule');
  show();
  await waitFor(() => expect(server.lines().at(-1)).toContain('getPointsEarnedForModule'));
  server.answer('getPointsEarnedForModule', { completionPoints: 50 });
  act(() => fireRefreshEvents('sentOfflineWork'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  await act(() => send({ completionPoints: 40 }));
  expect((await screen.findByTestId('module-points-total')).textContent).toBe('40');
  fireEvent.click(screen.getByTestId('module-points-close'));
  // By now, nothing is added to the server's replies any more.
  vi.setSystemTime(Date.now() + 60_000);
  reload({ name: 'Loaded again' });
  act(() => void AppEvents.fire('refreshAfterQuizV2Complete'));
  await screen.findByText('Loaded again');
  expect(screen.getByTestId('module-points').textContent).toContain('40');
  vi.useRealTimers();
});

it('shows the end at the next opening if the learner has left from within the last activity', async () => {
  const selectedModule = { moduleId: 16, moduleType: 1 };
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 16, activities: [activity(1)] }));
  show({ selectedModule });
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  complete();
  act(() => navigation.dispatch(StackActions.popToTop()));
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 16, activities, isComplete: true }));
  act(() => navigation.navigate(RouteNames.ACTIVITIES_VIEW, { selectedModule }));
  await screen.findByTestId('module-points-total');
});

it.each([
  ['the connection is back', false],
  ['offline progress has reached the server', true],
])('asks for the signature, not only for the points, once %s', async (_, isOnline) => {
  let isKnown = false;
  const isEsignRequired = async () => isKnown && { message: 'I was there' };
  moduleEndSteps.signature = async () => ({ isEsignRequired, EsignatureModal: Signature });
  server.answer('getModuleWithActivitiesForLearner', module({ moduleId: 14, activities: [activity(1)] }));
  const mend = server.answer('getPointsEarnedForModule', {});
  const fire = vi.spyOn(AppEvents, 'fire');
  show({ selectedModule: { moduleId: 14, moduleType: 1 } });
  fireEvent.click(await screen.findByTestId('activity-1'));
  await screen.findByText('playing Part 1');
  server.isOffline = !isOnline;
  act(() => session.setOnlineStatus(isOnline));
  complete();
  act(() => open.onBack());
  await screen.findByTestId('rate-module');
  await waitFor(() => expect(server.lines().join()).toContain('getPointsEarnedForModule'));
  mend();
  isKnown = true;
  server.isOffline = false;
  act(() => session.setOnlineStatus(true));
  act(() => fireRefreshEvents('sentOfflineWork'));
  await screen.findByText('I was there');
  expect(screen.queryByTestId('rate-module')).toBeNull();
  expect(server.lines().filter((line) => line.includes('getPointsEarnedForModule'))).toHaveLength(1);
  expect(fire.mock.calls.filter(([name]) => name === 'moduleCompleted')).toHaveLength(1);
  moduleEndSteps.signature = null;
});

it.each([
  ['a partner’s course, whose id may be another module’s here', 1, true],
  ['one activity of a live module', 2, false],
  ['the activities before a class', 4, false],
])('doesn’t report the module as completed after %s', async (_, moduleType, isHostedModule) => {
  const activities = [activity(1, { isCompleted: true })];
  server.answer('getModuleWithActivitiesForLearner', module({ moduleType, activities }));
  const isEsignRequired = vi.fn(async () => false as const);
  moduleEndSteps.signature = async () => ({ isEsignRequired, EsignatureModal: Signature });
  const fire = vi.spyOn(AppEvents, 'fire');
  show({ selectedModule: { moduleId: 9, moduleType }, isHostedModule });
  if (moduleType === 2) {
    await screen.findByText('playing Part 1');
    act(() => open.onBack());
  }
  await waitFor(() => expect(isEsignRequired).toHaveBeenCalled());
  await act(async () => {});
  expect(fire.mock.calls.map(([name]) => name)).not.toContain('moduleCompleted');
  moduleEndSteps.signature = null;
});

it('keeps the chosen stars when they could not be sent', async () => {
  const completed = {
    isComplete: true,
    completionPercentage: 100,
    activities: [activity(1, { isCompleted: true })],
  };
  server.answer('getModuleWithActivitiesForLearner', module(completed));
  server.refuse('rating', 500);
  show();
  fireEvent.click(await screen.findByTestId('rate-module'));
  const submit = () => screen.getByTestId('rating-submit');
  expect(submit().getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(screen.getByTestId('rating-star-4'));
  fireEvent.click(submit());
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  server.answer('rating', true);
  await waitFor(() => expect(submit().getAttribute('aria-disabled')).toBeNull());
  fireEvent.click(submit());
  await screen.findByText('4 / 5');
  expect(server.sent.at(-1)).toMatchObject({ path: expect.stringContaining('modules/9/rating'), body: 4 });
});

it.each([
  ['says that a module is gone', new Response('{}', { status: 404 }), 'no longer available'],
  ['says that a module is gone if the reply has none', {}, 'no longer available'],
  [
    'explains which module has to be completed first',
    { errorCode: 3, prerequisiteModules: [{ moduleId: 5, moduleType: 1 }] },
    'comes before this one',
  ],
])('%s', async (_, reply, text) => {
  server.answer('getModuleWithActivitiesForLearner', reply);
  show();
  await waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  const [{ message, buttons }] = server.showAlert.mock.calls[0];
  expect(message).toContain(text);
  if (buttons.length === 1) {
    expect(where()).toBe('Start');
    return;
  }
  server.answer('getModuleWithActivitiesForLearner', module());
  act(() => buttons[0].onPress());
  await screen.findByTestId('activity-1');
  expect(server.lines().at(-2)).toContain('ForLearner/5/2');
});

it('closes no activity that was opened while it was finding out that the module is gone', async () => {
  const answer = server.hold('getModuleWithActivitiesForLearner');
  show();
  await waitFor(() => expect(server.sent).not.toEqual([]));
  act(() => navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, { activity: activity(3) }));
  await act(() => answer(new Response('{}', { status: 404 })));
  await screen.findByText('playing Part 3');
  expect(where()).toBe(RouteNames.REVAMP_ACTIVITY_VIEW);
  act(() => navigation.goBack());
  await waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  expect(where()).toBe('Start');
});

it('offers another try when loading has failed', async () => {
  server.refuse('getModuleWithActivitiesForLearner', 503);
  show();
  const retry = await screen.findByText('Try again');
  server.answer('getModuleWithActivitiesForLearner', module());
  fireEvent.click(retry);
  await screen.findByTestId('activity-1');
  expect(server.showAlert).not.toHaveBeenCalled();
});
