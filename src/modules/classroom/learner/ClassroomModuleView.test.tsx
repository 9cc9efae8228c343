import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { ApplicationSettingId as Id } from '../../../core/settings/ids';
import { NotificationEntity } from '../../../models/NotificationEntity';
import { notificationEventTypes as types } from '../../../models/notificationEventTypes';
import { fireNotificationChange } from '../../../shell/notifications/notificationChanges';
import { RouteNames } from '../../../shell/RouteNames';
import { queryClient } from '../../../ui/lists/queryClient';
import { ClassroomModuleView } from './ClassroomModuleView';

const CLASSROOM = 'getModuleWithActivitiesForLearner/5/2';
const BATCH = 'getModuleBatchesAndDetail';

const server = fakeServer({
  evaluationMicroServiceAPIUrl: 'https://api.test/',
  analyticsMicroServiceAPIUrl: 'https://api.test/',
});
const signIn = (enableModuleAudienceFetching: boolean) =>
  signInWith(
    { [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { enableModuleAudienceFetching } } },
    { userId: 7 },
  );
beforeEach(() => {
  queryClient.clear();
  server.answer('', []);
  signIn(false);
});

const Stack = createStackNavigator();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const draw = (selectedModule: object = { moduleId: 5 }) =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <NavigationContainer
        initialState={{
          routes: [{ name: 'Home' }, { name: 'Classroom', params: { selectedModule } }],
        }}
      >
        <Stack.Navigator>
          <Stack.Screen name="Home">{() => <Text>home</Text>}</Stack.Screen>
          <Stack.Screen name="Classroom" component={ClassroomModuleView as any} />
          <Stack.Screen name={RouteNames.PEOPLE_EVALUATION_WEB_VIEW}>
            {({ route }) => <Text onPress={(route.params as any).onSurveyCompleted}>answer</Text>}
          </Stack.Screen>
          <Stack.Screen name={RouteNames.MODULE_DETAILS_VIEW}>
            {({ route }) => <Text>{`details of ${(route.params as any).moduleData.name}`}</Text>}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );

const classroom = (attendance: number) => ({
  moduleId: 5,
  moduleType: 4,
  name: 'Knots',
  batchInfo: { batchId: 1, batchName: 'May', batchStatus: 2, batchMetaData: '{"venue":"Hall A"}' },
  participationLog: JSON.stringify({ batchId: 1, attendance }),
});

it('shows the batch, offers a retry when it was refused, and updates the attendance', async () => {
  server.answer(BATCH, {
    moduleBatch: [{ batchId: 1, batchStatus: 2, batchStartDate: '2024-05-02' }],
    totalBatchCount: 1,
  });
  server.answer(CLASSROOM, { errorCode: 2 });
  draw();
  const retry = await screen.findByText('Try again');
  server.answer(CLASSROOM, classroom(2));
  fireEvent.click(retry);
  await screen.findByText('Unmarked');
  expect(screen.getByText('Hall A')).toBeTruthy();

  server.answer(CLASSROOM, classroom(0));
  act(() => AppEvents.fire('refreshClassroomActivities'));
  await screen.findByText('Present');
});

it('can load the sessions again after a failure, but has none after an empty reply', async () => {
  server.answer(CLASSROOM, classroom(2));
  server.refuse(BATCH);
  draw();
  const retry = await screen.findByText('Try again');
  const iltBatchSessions = [{ moduleSessionRecordId: 1, sessionName: 'Bowline' }];
  server.answer(BATCH, { moduleBatch: [{ batchId: 1, iltBatchSessions }], totalBatchCount: 1 });
  fireEvent.click(retry);
  await screen.findByText('Bowline');

  cleanup();
  queryClient.clear();
  server.answer(BATCH, null);
  draw();
  await screen.findByText('Hall A');
  await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
  expect(screen.queryByText('Try again')).toBeNull();
});

it.each([
  ['the people of the class', [{ userId: 7 }], / \(1\)$/],
  ['nobody in an empty class', [], /^No /],
])('lists %s, and not those of all classes while they are unknown', async (_, participants, text) => {
  signIn(true);
  server.answer(CLASSROOM, classroom(2));
  const people = [7, 8].map((userId) => ({ userId, userDisplayName: `Person ${userId}`, totalCount: 2 }));
  server.answer('getLearnerModuleAnalytics', people);
  server.refuse('getClassRoomParticipantsList');
  draw();
  fireEvent.click(await screen.findByText(/learner/));
  const retry = await screen.findByText('Try again');
  expect(screen.queryByText(/ \(2\)$/)).toBeNull();
  server.answer('getClassRoomParticipantsList', { participants });
  fireEvent.click(retry);
  await screen.findByText(text);
});

it('notifies the lists of a class that the learner may no longer open, but only as the page closes', async () => {
  server.answer(CLASSROOM, { errorCode: 2 });
  const fire = vi.spyOn(AppEvents, 'fire');
  const page = draw();
  await screen.findByText('Try again');
  expect(fire).not.toHaveBeenCalledWith('refreshTodo');
  page.unmount();
  expect(fire).toHaveBeenCalledWith('refreshTodo');
});

it.each([
  ['a change of the batch', types.CLASSROOM_BATCH_DETAIL_CHANGE],
  ['the end of the batch', types.CLASSROOM_BATCH_DELETION],
  ['the learner’s removal', types.MODULE_UNENROLLED],
])('loads again after a notification about %s', async (_, eventType) => {
  server.answer(CLASSROOM, classroom(2));
  draw();
  await screen.findByText('Hall A');
  const batchInfo = { ...classroom(2).batchInfo, batchMetaData: '{"venue":"Hall B"}' };
  server.answer(CLASSROOM, { ...classroom(2), batchInfo });
  act(() => fireNotificationChange(new NotificationEntity({ eventType })));
  await screen.findByText('Hall B');
});

it.each([
  ['leaves the batch that it was opened for once the trainer has moved the learner', '', 'Hall B'],
  ['stays with one of several batches', '{"batchId":2,"additionalBatches":[{"batchId":1}]}', 'Hall A'],
])('%s', async (_, audienceMeta, venue) => {
  const { batchInfo } = classroom(2);
  server.answer(CLASSROOM, classroom(2));
  draw({ moduleId: 5, batch: batchInfo });
  await screen.findByText('Hall A');
  const other = { ...batchInfo, batchId: 2, batchName: 'June', batchMetaData: '{"venue":"Hall B"}' };
  server.answer(CLASSROOM, { ...classroom(0), batchInfo: other, audienceMeta });
  act(() => fireRefreshEvents('changedBatch'));
  await waitFor(() => expect(server.lines().filter((line) => line.includes(CLASSROOM))).toHaveLength(2));
  await act(async () => {});
  expect(screen.getByText(venue)).toBeTruthy();
});

it('notifies the lists that the survey of the class has been answered', async () => {
  server.answer('getEvaluationDetailOfEntityForEvaluatee', {
    evaluationId: 3,
    evaluationRunId: 1,
    evaluationName: 'Your view',
  });
  server.answer(BATCH, { moduleBatch: [{ batchId: 1, batchStatus: 3 }], totalBatchCount: 1 });
  server.answer(CLASSROOM, {
    ...classroom(0),
    batchInfo: { ...classroom(0).batchInfo, batchStatus: 3 },
    audienceMeta: '{"batchId":1}',
    metaInformation: '{"isSurveyEnabled":true}',
  });
  draw();
  fireEvent.click(await screen.findByText(/^Take /));
  const fire = vi.spyOn(AppEvents, 'fire');
  fireEvent.click(await screen.findByText('answer'));
  expect(fire).toHaveBeenCalledWith('refreshCompletedModules');
});

it('shows that an activity was begun once the server knows it', async () => {
  const activity = { activityId: 1, name: 'Ropes', mappingType: 1 };
  const begun = (isInProgress: boolean) => ({ ...classroom(2), activities: [{ ...activity, isInProgress }] });
  server.answer(CLASSROOM, begun(false));
  draw();
  fireEvent.click(await screen.findByText('Training material'));
  await screen.findByText('Not started');
  server.answer(CLASSROOM, begun(true));
  act(() => fireRefreshEvents('savedProgress'));
  await screen.findByText('In progress');
});

it.each([
  ['is not enrolled', { errorCode: 1, moduleData: { ...classroom(2), batchInfo: null } }],
  ['is on the waitlist', { errorCode: 4, moduleData: classroom(2) }],
  ['has no batch yet', { ...classroom(2), batchInfo: null }],
])('opens the module’s details for a learner who %s, and updates the lists', async (_, reply) => {
  const fire = vi.spyOn(AppEvents, 'fire');
  server.answer(CLASSROOM, reply);
  draw();
  await screen.findByText('details of Knots');
  expect(fire).toHaveBeenCalledWith('refreshTodo');
});
