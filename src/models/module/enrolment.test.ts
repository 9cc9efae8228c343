import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { LearnerModule } from './LearnerModule';
import { Module } from './Module';

const { SELFPACED, LIVE, MOOC, CLASSROOM, ARTIFACT } = Module.ModuleTypes;
const CHECK = 'https://check.test/enrol';

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://flow.test/' });
const enroll = vi.fn();
const chooseBatch = vi.fn();

/** Sets what the server answers at each address. A number is the status of a failure. */
function serve(replies: Record<string, any>) {
  for (const [part, reply] of Object.entries(replies)) {
    if (typeof reply === 'number') server.refuse(part, reply);
    else server.answer(part, typeof reply === 'string' ? JSON.stringify(reply) : reply);
  }
}

const settings = { moduleBeforeEnrolEvent: CHECK };
function signIn({ hasCheck = false, hasWorkflow = false } = {}) {
  signInWith(
    {
      [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: hasCheck ? settings : {} },
      [ApplicationSettingId.SYSTEM_CONFIGURATION]: {
        approvalWorkflowConfiguration: { isEnabled: hasWorkflow },
      },
    },
    { userId: 3 },
  );
}

beforeEach(() => {
  vi.clearAllMocks();
  server.answer('', null);
  signIn();
});

it.each<[string, unknown, boolean, string | undefined]>([
  ['a yes', { proceedToEnrol: true, reasonText: 'Welcome' }, true, undefined],
  ['a no without a reason', { proceedToEnrol: false, reasonText: '' }, true, undefined],
  ['a no', { proceedToEnrol: false, reasonText: 'Not in your region' }, false, 'Not in your region'],
  ['nothing', undefined, false, undefined],
  ['a failure', 500, false, undefined],
])('enrols, or not, after %s from the organisation’s own check', async (_, reply, isEnrolled, message) => {
  signIn({ hasCheck: true });
  serve({ [CHECK]: reply });
  await Module.checkForPreEnrollCriteria(enroll, new Module({ moduleId: 8, moduleType: MOOC }), true);
  expect(server.sent[0].url).toBe(`${CHECK}/8/0`);
  expect(enroll.mock.calls).toEqual(isEnrolled ? [[0, undefined]] : []);
  expect(server.showAlert.mock.calls[0]?.[0].message).toBe(message);
});

it('lets learners of a classroom module choose a batch first', async () => {
  const module = new Module({ moduleId: 8, moduleType: CLASSROOM });
  await Module.checkForPreEnrollCriteria(enroll, module, false, 0, null, chooseBatch);
  expect([enroll.mock.calls.length, chooseBatch.mock.calls.length]).toEqual([0, 1]);
  await Module.checkForPreEnrollCriteria(enroll, module, false, 4, 'May', chooseBatch);
  expect(enroll.mock.calls).toEqual([[4, undefined]]);
});

it.each<[string, unknown, unknown, boolean]>([
  ['no workflow', 404, undefined, true],
  ['a service that fails over a module without one', 500, undefined, true],
  ['a service that has too much to do', 429, undefined, false],
  ['a service that is away', 503, undefined, false],
  ['an inactive one', { status: 'IN_ACTIVE' }, undefined, true],
  ['a request that was passed over', { status: 'ACTIVE', workflowId: 6 }, 'BYPASSED_REQUEST', true],
  ['a request', { status: 'ACTIVE', workflowId: 6 }, 'RAISED_REQUEST', false],
  ['a request that could not be sent', { status: 'ACTIVE', workflowId: 6 }, 500, false],
])(
  'enrols at once, or not, after this answer about approvals: %s',
  async (_, mapping, raised, isEnrolled) => {
    signIn({ hasWorkflow: true });
    serve({ 'entity-mappings': mapping, 'raise-request': raised });
    const refreshInbox = vi.fn();
    AppEvents.bind('peopleEvaluation:refresh', refreshInbox);
    const module = new Module({ moduleId: 8, moduleType: CLASSROOM, name: 'Rescue' });
    await Module.onEnroll(enroll, module, 4, 'May', 'extra');
    expect(enroll.mock.calls).toEqual(isEnrolled ? [[4, 'extra']] : []);
    expect(server.showAlert).toHaveBeenCalledTimes(raised === 'RAISED_REQUEST' ? 1 : 0);
    expect(refreshInbox).toHaveBeenCalledTimes(raised === 'RAISED_REQUEST' ? 1 : 0);
    const hasFailed = mapping === 503 || mapping === 429 || raised === 500;
    expect(server.showSnackbar).toHaveBeenCalledTimes(hasFailed ? 1 : 0);
    if (raised === undefined) return;
    expect(server.sent[1].url).toBe('https://flow.test/api/workflows/entity/8/entityType/ILT/raise-request');
    expect(server.sent[1].body).toMatchObject({
      workflowId: 6,
      userIds: [3],
      entityName: 'Rescue~May',
      raisedRequestType: 2,
      batchId: 4,
    });
  },
);

it('names the batch in a request for approval as the module lists it, also where its id is a text', async () => {
  signIn({ hasWorkflow: true });
  serve({ 'entity-mappings': { status: 'ACTIVE', workflowId: 6 }, 'raise-request': 'RAISED_REQUEST' });
  const batches = { classRoomBatches: [{ batchId: '4', batchName: 'June' }] };
  const module = new LearnerModule({ moduleId: 8, moduleType: CLASSROOM, name: 'Rescue', ...batches });
  expect(await Module.mayEnroll(module, { batchId: 4 })).toBe(false);
  expect(server.bodyOf('raise-request').entityName).toBe('Rescue~June');
});

it('enrols at once where a kind of module needs no approval, and logs that it was recommended', async () => {
  signIn({ hasWorkflow: true });
  await StorageHelper.deleteItem(StorageHelper.keys.keyRecommendationCategoryId);
  void Module.onEnroll(enroll, new Module({ moduleId: 8, moduleType: LIVE, recommended: true }), 0);
  expect(enroll).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(server.sent).toHaveLength(1));
  expect(server.sent[0].body).toEqual({
    action: 'enrolled',
    viewSource: 'recommendation',
    itemType: 'module',
    itemId: 8,
    category: null,
  });
});

it('notifies the app in order that the learner left a module', async () => {
  const heard: unknown[][] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation((...event) => void heard.push(event));
  const onDone = vi.fn();
  const answerYes = async (reply: unknown, isHostedModule = false) => {
    heard.length = 0;
    server.sent = [];
    serve({ unEnrollLearner: reply });
    Module.showUnEnrollModuleAlert({ moduleId: 8, name: 'Rescue', onUnEnrollModule: onDone, isHostedModule });
    server.showAlert.mock.lastCall?.[0].buttons[1].onPress();
    await vi.waitFor(() => expect(server.sent).toHaveLength(1));
    await new Promise((resolve) => setTimeout(resolve, 10));
  };
  await answerYes({ status: false });
  expect([heard, onDone.mock.calls]).toEqual([[], []]);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);

  // The learner may have left, if only the reply got lost.
  await answerYes(new Response('', { status: 504 }));
  expect([heard.flat().includes('refreshTodo'), onDone.mock.calls]).toEqual([true, []]);

  server.showSnackbar.mockClear();
  await answerYes({ status: true });
  expect(server.sent[0]).toMatchObject({
    url: 'https://api.test/api/module/unEnrollLearner?isHostedModule=false',
    body: { moduleId: 8, participantId: 3 },
  });
  expect(heard).toEqual([
    ['removeUnEnrolledModule', { moduleId: 8 }],
    ...refreshEvents.leftModule.map((event) => (typeof event === 'string' ? [event] : event)),
  ]);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(onDone).toHaveBeenCalledTimes(1);

  // A learner who waits for a seat has not left the module.
  serve({ getSharedModuleForExploration: { moduleData: { moduleId: 8, isInWaitlist: true } } });
  await answerYes(new Response('{}', { status: 409 }));
  expect(onDone).toHaveBeenCalledTimes(1);

  // The learner has left already, and only the reply to the first try got lost.
  serve({ getSharedModuleForExploration: { moduleData: { moduleId: 8 }, isEnrolledAlready: false } });
  await answerYes(new Response('{}', { status: 409 }));
  expect(onDone).toHaveBeenCalledTimes(2);

  // The server only knows this about its own module 8, not about the partner's course with the same id.
  await answerYes(new Response('{}', { status: 409 }), true);
  expect(onDone).toHaveBeenCalledTimes(2);
});

it('asks before enrolling in a batch that overlaps with another', () => {
  const conflict = {
    status: false,
    moduleName: 'Rescue',
    batchName: 'May',
    batchStartDate: '2024-05-02T09:30',
  };
  expect(Module.doesThisClassroomModuleBatchHasAnyConflicts(conflict)).toBe(true);
  expect(Module.doesThisClassroomModuleBatchHasAnyConflicts({ status: true })).toBe(false);
  Module.showClassroomModulesConflictAlert(conflict, enroll);
  const { message, buttons } = server.showAlert.mock.lastCall?.[0] ?? {};
  expect(message).toContain('May 2, 2024 09:30 AM');
  buttons[1].onPress();
  expect(enroll).toHaveBeenCalledTimes(1);

  Module.showClassroomModulesConflictAlert({ ...conflict, batchStartDate: null }, enroll);
  expect(server.showAlert.mock.lastCall?.[0].message).toMatch(/Rescue \(May\)\. Enroll anyway/);
});

it('knows where managers enrol reportees', () => {
  expect([SELFPACED, CLASSROOM, ARTIFACT].map(Module.getReporteeEnrollToModuleUrl)).toEqual([
    'api/module/publishToReportees',
    'api/module/enrollMyReporteesToClassRoomModule',
    undefined,
  ]);
});
