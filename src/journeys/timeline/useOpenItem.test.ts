import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppAlert, type AppAlertOptions } from '../../ui/dialogs/AppAlert';
import { AdaptiveJourneyModule } from '../AdaptiveJourneyModule';
import { Journey } from '../Journey';
import { JourneyModule } from '../JourneyModule';
import type { TimelineItem } from '../journeyRules';
import { useOpenItem } from './useOpenItem';
import { useStartEvaluation } from './useStartEvaluation';

const navigation = vi.hoisted(() => ({ navigate: vi.fn(), isFocused: vi.fn(() => true) }));
vi.mock('@react-navigation/native', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => navigation,
}));

const server = fakeServer({
  skillLearningServiceAPIUrl: 'https://skills.test/',
  approvalWorkflowAPIUrl: 'https://flow.test/',
});
let asked: AppAlertOptions | undefined;

beforeEach(() => {
  vi.clearAllMocks();
  asked = undefined;
  vi.spyOn(AppAlert, 'show').mockImplementation((options) => {
    asked = options;
  });
  signInWith({}, { userId: 7 });
});

const journey = new Journey({ journeyId: 3, enrollmentType: 1 });
const openItem = (item: TimelineItem, isStandardJourney = true) =>
  renderHook(() => useOpenItem({ item, journey, isStandardJourney })).result;
const opened = () => navigation.navigate.mock.calls.map(([name]) => name);

it.each([
  [
    'an assigned module',
    new JourneyModule({ id: 5, moduleType: 1, isAssigned: true }),
    true,
    [RouteNames.ACTIVITIES_VIEW],
    undefined,
  ],
  ['a module to be assigned', new JourneyModule({ id: 5, moduleType: 1, name: 'Wind' }), true, [], 'Proceed'],
  ['a class to be assigned', new JourneyModule({ id: 5, moduleType: 4, name: 'Climb' }), true, [], 'Yes'],
  [
    'the module of an adaptive journey',
    new AdaptiveJourneyModule({ id: 5, moduleType: 1 }),
    false,
    [RouteNames.ACTIVITIES_VIEW],
    undefined,
  ],
  [
    'a reopened module',
    new JourneyModule({ id: 5, moduleType: 1, isAssigned: true, moduleState: 3 }),
    true,
    [],
    undefined,
  ],
  ['a new content item', new AdaptiveJourneyModule({ id: 'c1' }), true, [], 'Yes'],
  [
    'a known content item',
    new AdaptiveJourneyModule({ id: 'c1', isEnrolled: true }),
    true,
    [RouteNames.ARTIFACT_VIEW],
    undefined,
  ],
  [
    'a training without a mentor',
    new JourneyModule({ id: 5, moduleType: 8, isEnrolled: true, mentorId: 0 }),
    true,
    [],
    'OK',
  ],
  [
    'a known training',
    new JourneyModule({ id: 5, moduleType: 8, isEnrolled: true, mentorId: 4 }),
    true,
    [RouteNames.OJT_TAB_VIEW],
    undefined,
  ],
])('opens %s, or asks first', (_, item, isStandard, routes, answer) => {
  openItem(item, isStandard).current.open();
  expect([opened(), asked?.positiveText]).toEqual([routes, answer]);
});

it('has a module assigned, says when that fails, and can be tried again', async () => {
  const fire = vi.spyOn(AppEvents, 'fire');
  const item = openItem(new JourneyModule({ id: 5, moduleType: 1, name: 'Wind' }));
  item.current.open();
  server.refuse('pushModulesToLearner');
  await act(async () => asked!.onPositive!());
  expect([opened(), item.current.isBusy]).toEqual([[], false]);
  expect(server.showSnackbar).toHaveBeenCalledTimes(2);
  // The server may have assigned the module anyway.
  expect(fire).toHaveBeenCalledWith('refreshTodo');

  server.answer('pushModulesToLearner', 'true');
  await act(async () => asked!.onPositive!());
  expect(server.sent.at(-1)?.body).toMatchObject({ moduleId: 5, userIds: [7], enrollmentType: 1 });
  expect(fire).toHaveBeenCalledWith('refreshStandardJourney');
  expect(opened()).toEqual([RouteNames.ACTIVITIES_VIEW]);
});

it('asks for approval of a module if the learner joined the journey by themselves', async () => {
  vi.spyOn(ApplicationSettingsHelper, 'isApprovalWorkflowEnabled', 'get').mockReturnValue(true);
  server.answer('entity-mappings', { status: 'ACTIVE', workflowId: 6 });
  server.answer('raise-request', '"RAISED_REQUEST"');
  const own = new Journey({ journeyId: 3, enrollmentType: 2 });
  const item = new JourneyModule({ id: 5, moduleType: 1 });
  renderHook(() => useOpenItem({ item, journey: own, isStandardJourney: true })).result.current.open();
  await act(async () => asked!.onPositive!());
  expect(server.showAlert).toHaveBeenCalledTimes(1);
  expect(server.lines().join()).not.toContain('pushModulesToLearner');
});

it.each([
  [{ moduleData: { moduleId: 5, moduleType: 3, isHostedModule: true } }, RouteNames.ACTIVITIES_VIEW],
  [{ moduleData: { moduleId: 5, moduleType: 3, moocPartnerId: 8 } }, RouteNames.MOOC_MODULE_VIEW],
  [{}, RouteNames.MOOC_MODULE_VIEW],
])('opens a partner’s course where it runs: %o', async (reply, route) => {
  server.answer('getSharedModuleForExploration/5', reply);
  server.answer('updateCompletionProgress', true);
  const item = openItem(new JourneyModule({ id: 5, moduleType: 3, isAssigned: true }));
  await act(async () => item.current.open());
  await vi.waitFor(() => expect(opened()).toEqual([route]));
});

it('opens nothing when the learner has moved on to another screen meanwhile', async () => {
  navigation.isFocused.mockReturnValueOnce(false);
  server.answer('pushModulesToLearner', 'true');
  openItem(new JourneyModule({ id: 5, moduleType: 1 })).current.open();
  await act(async () => asked!.onPositive!());
  expect([opened(), server.lines().length]).toEqual([[], 1]);
});

it('sends an evaluation to the learner before it opens for the first time', async () => {
  const pending = '{"selfCount":1,"selfCompletedCount":0}';
  const evaluation = { evaluationId: 9, evaluationRunId: 0, evaluationType: 2, evaluationName: 'Feedback' };
  const first = renderHook(() => useStartEvaluation(evaluation)).result;
  first.current.start();
  server.answer('pushEvaluationsToLearners', { evaluationRunId: 91, userCompletion: pending });
  await act(async () => asked!.onPositive!());
  const [, params] = navigation.navigate.mock.calls[0];
  expect(params).toMatchObject({ evaluationRunId: 91, postMessageType: 'evaluation-data-response' });

  asked = undefined;
  const again = { ...evaluation, evaluationRunId: 91, userCompletion: pending };
  renderHook(() => useStartEvaluation(again)).result.current.start();
  expect([asked, opened().length]).toEqual([undefined, 2]);
});
