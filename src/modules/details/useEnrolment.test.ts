import { act, cleanup, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { refreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import { useEnrolment } from './useEnrolment';
import type { ModuleDetails } from './useModuleDetails';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, COMPLETED } = LearnerModule.EnrollmentStatus;
const MAP = 'api/skill/mapSpecificSkillsToUser';
const ENROL = 'api/module/enrolltoSelfPacedModule/5';

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://api.test/' });
const leave = vi.fn();
const open = vi.fn();
const showActivities = vi.fn();
const reload = vi.fn();
const updateWalletBalance = vi.fn();
let recommendation: { category: string } | undefined;
let details: ModuleDetails;

const settings = (isApprovalNeeded = false) => ({
  [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { hasLearningWallet: true } },
  [Id.SYSTEM_CONFIGURATION]: { approvalWorkflowConfiguration: { isEnabled: isApprovalNeeded } },
});

beforeEach(() => {
  vi.clearAllMocks();
  recommendation = undefined;
  server.answer('', { status: true });
  signInWith(settings(), { userId: 7, email: 'ann@x.org', walletBalance: 250, updateWalletBalance });
});

function start(record: LearnerModuleRecord = {}) {
  const module = new LearnerModule({ moduleId: 5, moduleType: 1, skillId: 9, modulePrice: 40, ...record });
  details = { module, enrollStatus: NOT_ENROLLED, enrolledBatchId: 0 };
  const { result } = renderHook(() =>
    useEnrolment({
      details,
      change: (alter) => {
        details = alter(details);
      },
      reload,
      isPushedJourney: false,
      initialEnrolledBatchId: 51,
      leave,
      open,
      showActivities,
      recommendation,
    }),
  );
  return result;
}

it('adds the skill, enrols, takes the price and sends the events in their order', async () => {
  const heard: string[] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation((...[name]) => void heard.push(name));
  const result = start();
  await act(() => result.current.enroll());
  expect(server.lines()).toEqual([`POST ${MAP}`, `GET ${ENROL}`]);
  expect(details.enrollStatus).toBe(COMPLETED);
  expect(updateWalletBalance).toHaveBeenCalledWith(210);
  expect(showActivities).toHaveBeenCalledTimes(1);
  expect(heard).toEqual(['walletBalanceChanged', ...refreshEvents.enrolled, 'enrolledInModule']);
});

it.each([
  ['the connection was cut', () => Promise.reject(new TypeError('The connection was cut'))],
  ['only a gateway has replied', () => new Response('', { status: 504 })],
])('asks for the balance and the lists when %s, as the learner may be enrolled', async (_, fail) => {
  const fire = vi.spyOn(AppEvents, 'fire');
  const result = start({ isEnrolledInSkill: true });
  server.answer(ENROL, fail);
  server.answer('getLearnerWalletHighlights', { closingBalance: 210 });
  await act(() => result.current.enroll());
  await vi.waitFor(() => expect(updateWalletBalance).toHaveBeenCalledWith(210));
  expect(fire).toHaveBeenCalledWith('refreshTodo');
  // The second try must not take the price again.
  server.answer(ENROL, { status: true });
  await act(() => result.current.enroll());
  await vi.waitFor(() => expect(updateWalletBalance.mock.calls).toEqual([[210], [210]]));
});

it('logs the enrolment in a recommended module only when it has succeeded', async () => {
  recommendation = { category: 'likes' };
  const recover = server.answer(ENROL, failed());
  const result = start({ isEnrolledInSkill: true });
  await act(() => result.current.enrollToModule());
  expect(server.lines()).toEqual([`GET ${ENROL}`]);
  recover();
  await act(() => result.current.enrollToModule());
  expect(server.lines()).toEqual([`GET ${ENROL}`, `GET ${ENROL}`, 'POST api/module/logModuleAction']);
  expect(server.bodyOf('logModuleAction')).toMatchObject({
    action: 'enrolled',
    itemId: 5,
    category: 'likes',
  });
});

it.each([MAP, ENROL])(
  'offers no second enrolment to a learner who comes back before the reply of %s',
  async (path) => {
    const settle = server.hold(path);
    const enrolling = start({ isEnrolledInSkill: path === ENROL }).current.enroll();
    cleanup();
    const result = start();
    expect(result.current.isSending).toBe(true);
    await act(async () => {
      settle({ status: true });
      await enrolling;
    });
    expect(result.current.isSending).toBe(false);
  },
);

it('reports a failure even after the learner has left the page', async () => {
  server.answer(ENROL, failed());
  const result = start();
  const enrolling = result.current.enrollToModule();
  cleanup();
  await enrolling;
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(leave).not.toHaveBeenCalled();
});

const failed = (errorCode = '') => new Response(JSON.stringify({ errorCode }), { status: 500 });

it.each<[string, Record<string, Response>, { stepsBack: number; alerts: number }]>([
  ['the skill cannot be added', { [MAP]: failed() }, { stepsBack: 0, alerts: 0 }],
  ['the enrolment fails', { [ENROL]: failed() }, { stepsBack: 1, alerts: 0 }],
  ['the server says no', { [ENROL]: new Response('{"status":false}') }, { stepsBack: 1, alerts: 0 }],
  ['a journey holds it', { [ENROL]: failed('MODULE_LOCKED_IN_JOURNEY') }, { stepsBack: 1, alerts: 1 }],
])('shows a message and allows another try when %s', async (_, given, { stepsBack, alerts }) => {
  for (const [part, reply] of Object.entries(given)) server.answer(part, reply);
  const result = start();
  await act(() => result.current.enroll());
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(leave).toHaveBeenCalledTimes(stepsBack);
  expect([server.showAlert.mock.calls.length, server.showSnackbar.mock.calls.length]).toEqual([
    alerts,
    1 - alerts,
  ]);
  expect(updateWalletBalance).not.toHaveBeenCalled();
});

it('allows another try when an approval is missing after the skill was added, and notifies the lists', async () => {
  const fire = vi.spyOn(AppEvents, 'fire');
  signInWith(settings(true), { userId: 7 });
  const workflow = 'api/workflows/entity/5/entityType/SELF_PACED_MODULE';
  server.answer(`${workflow}/entity-mappings`, new Response('{"status":"ACTIVE"}'));
  server.answer(`${workflow}/raise-request`, new Response('"RAISED_REQUEST"'));
  const result = start();
  await act(() => result.current.enroll());
  expect(server.lines()).not.toContain(`GET ${ENROL}`);
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(fire).toHaveBeenCalledWith('refreshSkillList');
});

it('asks before it enrols in a batch at the same time as another one', async () => {
  const path = (checkOverlaps: boolean) =>
    `api/module/enrolltoClassroomModule/5/52/7/2?checkOverlaps=${checkOverlaps}`;
  server.answer(
    path(true),
    new Response('{"moduleName":"Knots","batchName":"May","batchStartDate":"2024-05-02"}'),
  );
  const onEnrolled = vi.fn();
  const result = start({ moduleType: 4 });
  await act(() => result.current.enrollToModule(52, onEnrolled));
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(onEnrolled).not.toHaveBeenCalled();

  await act(async () => server.showAlert.mock.calls[0][0].buttons?.[1].onPress?.());
  expect(server.sent).toMatchObject([{ path: path(true) }, { path: path(false) }]);
  // Without `enrolledBatchId`, the learner would have to pay for the next batch, too, until the module
  // reloads.
  expect(details).toMatchObject({ enrollStatus: COMPLETED, enrolledBatchId: 52 });
  expect(onEnrolled).toHaveBeenCalledWith(51, 52);
  expect(reload).toHaveBeenCalledTimes(1);

  const classroomModuleConfig = { multiBatchSupportForLearners: true };
  signInWith({ [Id.MODULES_CONFIGURATION]: { classroomModuleConfig } }, { userId: 7 });
  await act(() => result.current.enrollToModule(52, onEnrolled, false));
  expect(onEnrolled).toHaveBeenLastCalledWith(0, 52);
  // Whoever decides against a further batch is still in the first one, and may open its activities.
  await act(() => result.current.enrollToModule(52, onEnrolled));
  expect(details.enrollStatus).toBe(COMPLETED);
});

it('lets the reload decide when the server does not confirm the place in a classroom', async () => {
  server.answer(
    'api/module/enrolltoClassroomModule/5/52/7/2?checkOverlaps=true',
    new Response('{"status":false}'),
  );
  reload.mockImplementation(async () => {
    expect(details.enrollStatus).toBe(ENROLLING_ON_SERVER);
    details = { ...details, enrollStatus: COMPLETED };
  });
  const result = start({ moduleType: 4 });
  await act(() => result.current.enrollToModule(52));
  expect(details.enrollStatus).toBe(COMPLETED);
  expect(server.showSnackbar).not.toHaveBeenCalled();

  details = { ...details, enrollStatus: NOT_ENROLLED };
  reload.mockReset();
  await act(() => result.current.enrollToModule(52));
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});

it.each([
  ['a hosted module', { isHostedModule: true, moocModuleId: 88, moocPartnerId: 1 }],
  ['a course of Udemy', { moduleType: 3, moocPartnerId: 1 }],
])('opens %s right after the enrolment, and only once', async (_, record) => {
  const result = start(record);
  await act(() => result.current.enrollToModule());
  expect(open).toHaveBeenCalledTimes(1);
});
