import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { type AlertNotice, provideNotices } from '../../core/notices';
import { session } from '../../core/session/session';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import { refreshEvents } from '../refreshEvents';
import { useEnrolment } from './useEnrolment';
import type { ModuleDetails } from './useModuleDetails';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, COMPLETED } = LearnerModule.EnrollmentStatus;
const MAP = 'skill/mapSpecificSkillsToUser';
const ENROL = 'module/enrolltoSelfPacedModule/5';

const showAlert = vi.fn<(notice: AlertNotice) => void>();
const showSnackbar = vi.fn();
const leave = vi.fn();
const open = vi.fn();
const showActivities = vi.fn();
const reload = vi.fn();
const updateWalletBalance = vi.fn();
let sent: string[];
let replies: Record<string, Response>;
let details: ModuleDetails;

const settings = (isApprovalNeeded = false) => ({
  [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { hasLearningWallet: true } },
  [Id.SYSTEM_CONFIGURATION]: { approvalWorkflowConfiguration: { isEnabled: isApprovalNeeded } },
});

beforeEach(() => {
  vi.clearAllMocks();
  sent = [];
  replies = {};
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith(settings(), { userId: 7, email: 'ann@x.org', updateWalletBalance });
  vi.spyOn(AppHelper, 'getMicroServiceUrl').mockImplementation((_, path) => `https://api.test/${path}`);
  provideNotices({ showAlert, showSnackbar });
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.split('/api/')[1];
    sent.push(path);
    return replies[path]?.clone() ?? new Response('{"status":true}');
  });
});
afterEach(() => {
  provideNotices(null);
  vi.unstubAllGlobals();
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
      walletBalance: 250,
      initialEnrolledBatchId: 51,
      leave,
      open,
      showActivities,
    }),
  );
  return result;
}

it('adds the skill, enrols, takes the price and tells the lists in their order', async () => {
  const heard: string[] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation((name) => void heard.push(name));
  const result = start();
  await act(() => result.current.enroll());
  expect(sent).toEqual([MAP, ENROL]);
  expect(details.enrollStatus).toBe(COMPLETED);
  expect(updateWalletBalance).toHaveBeenCalledWith(210);
  expect(showActivities).toHaveBeenCalledTimes(1);
  expect(heard).toEqual(refreshEvents.enrolled);
});

const failed = (errorCode = '') => new Response(JSON.stringify({ errorCode }), { status: 500 });

it.each<[string, Record<string, Response>, { stepsBack: number; alerts: number }]>([
  ['the skill cannot be added', { [MAP]: failed() }, { stepsBack: 0, alerts: 0 }],
  ['the enrolment fails', { [ENROL]: failed() }, { stepsBack: 1, alerts: 0 }],
  ['the server says no', { [ENROL]: new Response('{"status":false}') }, { stepsBack: 1, alerts: 0 }],
  ['a journey holds it', { [ENROL]: failed('MODULE_LOCKED_IN_JOURNEY') }, { stepsBack: 1, alerts: 1 }],
])('opens the way again, with a message, when %s', async (_, given, { stepsBack, alerts }) => {
  replies = given;
  const result = start();
  await act(() => result.current.enroll());
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(leave).toHaveBeenCalledTimes(stepsBack);
  expect([showAlert.mock.calls.length, showSnackbar.mock.calls.length]).toEqual([alerts, 1 - alerts]);
  expect(updateWalletBalance).not.toHaveBeenCalled();
});

it('opens the way again when an approval is missing after the skill was added', async () => {
  signInWith(settings(true), { userId: 7 });
  const workflow = 'workflows/entity/5/entityType/SELF_PACED_MODULE';
  replies[`${workflow}/entity-mappings`] = new Response('{"status":"ACTIVE"}');
  replies[`${workflow}/raise-request`] = new Response('"RAISED_REQUEST"');
  const result = start();
  await act(() => result.current.enroll());
  expect(sent).not.toContain(ENROL);
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
});

it('asks before it enrols in a batch at the time of another one', async () => {
  const path = (checkOverlaps: boolean) =>
    `module/enrolltoClassroomModule/5/52/7/2?checkOverlaps=${checkOverlaps}`;
  replies[path(true)] = new Response(
    '{"moduleName":"Knots","batchName":"May","batchStartDate":"2024-05-02"}',
  );
  const onEnrolled = vi.fn();
  const result = start({ moduleType: 4 });
  await act(() => result.current.enrollToModule(52, onEnrolled));
  expect(details.enrollStatus).toBe(NOT_ENROLLED);
  expect(onEnrolled).not.toHaveBeenCalled();

  await act(async () => showAlert.mock.calls[0][0].buttons?.[1].onPress?.());
  expect(sent).toEqual([path(true), path(false)]);
  expect(details.enrollStatus).toBe(COMPLETED);
  expect(onEnrolled).toHaveBeenCalledWith(51, 52);
  expect(reload).toHaveBeenCalledTimes(1);
});

it('leaves the place in a classroom to the reload when the server does not say yes', async () => {
  replies['module/enrolltoClassroomModule/5/52/7/2?checkOverlaps=true'] = new Response('{"status":false}');
  reload.mockImplementation(async () => {
    expect(details.enrollStatus).toBe(ENROLLING_ON_SERVER);
    details = { ...details, enrollStatus: COMPLETED };
  });
  const result = start({ moduleType: 4 });
  await act(() => result.current.enrollToModule(52));
  expect(details.enrollStatus).toBe(COMPLETED);
});

it.each([
  ['a hosted module', { isHostedModule: true, moocModuleId: 88, moocPartnerId: 1 }],
  ['a course of Udemy', { moduleType: 3, moocPartnerId: 1 }],
])('opens %s right away, and once', async (_, record) => {
  const result = start(record);
  await act(() => result.current.enrollToModule());
  expect(open).toHaveBeenCalledTimes(1);
});
