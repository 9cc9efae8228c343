import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { Module } from '../../models/module/Module';
import { User } from '../../models/user/User';
import { dialogs } from '../../ui/dialogs/dialogs';
import { EnrollmentStatusCodes } from '../EnrollmentConstants';
import { EnrollReporteesToModule } from './EnrollReporteesToModule';
import { getReporteeEnrolment } from './getReporteeEnrolment';

const { CAN_ENROLL, ENROLLED, BATCH_INSTRUCTOR, ACTIVE_IN_SINGLE_BATCH } = EnrollmentStatusCodes;
const { CLASSROOM, SELFPACED } = Module.ModuleTypes;
const server = fakeServer({ approvalWorkflowAPIUrl: 'https://workflow.test/' });

const reportee = (userId: number, enrollmentStatusCode: number = CAN_ENROLL) => ({
  userId,
  userName: `p${userId}`,
  userFirstName: `Person${userId}`,
  enrollmentDetail: { enrollmentStatusCode, enrolledStatusMessage: 'Spring' },
});
const moduleData = new Module({ moduleId: 5, moduleType: CLASSROOM, name: 'Ropes' } as any);
const batchWith = (settings: object, record: object = {}) =>
  new ModuleBatch({
    batchId: 7,
    batchName: 'May',
    batchMetaData: JSON.stringify(settings),
    ...record,
  } as any);

async function open(isWorkflowEnabled = false) {
  signInWith({}, { userId: 99 });
  vi.spyOn(ApplicationSettingsHelper, 'isApprovalWorkflowEnabled', 'get').mockReturnValue(isWorkflowEnabled);
  User.setUserSearchWidgetConfig(JSON.stringify([{ key: 'userName', name: 'User name' }]));
  server.answer('get-available-managertypes', [
    { managerTypeId: 3, managerTypeName: 'Line manager' },
    { managerTypeId: 4, managerTypeName: 'Site manager' },
  ]);
  server.answer('searchReportees', ({ body }: any) => ({
    userDetails: body.pagingInfo.pageNumber === 1 ? [reportee(1), reportee(2, ENROLLED)] : [],
  }));
  // A notification has opened another screen on top of the list.
  const stack = fakeStack('ModuleDetailsView', 'EnrollReportees');
  const { navigation } = stack;
  navigation.push('NotificationView');
  const params = { moduleData, batch: batchWith({ capacity: 3 }) };
  render(<EnrollReporteesToModule navigation={navigation} route={{ key: 'a', name: 'a', params }} />);
  await screen.findByTestId('enroll-1');
  return stack;
}

it('enrols in the batch and closes the screen; after a refusal, it stays open for another try', async () => {
  const stack = await open();
  const show = vi.spyOn(dialogs, 'show').mockReturnValue(undefined as never);
  const refreshed = vi.fn();
  AppEvents.bind('refreshClassroomBatches', refreshed);
  server.refuse('enrollMyReportees', 400, { errorCode: 'BATCH_CAPACITY_FULL' });
  fireEvent.click(screen.getByTestId('enroll-1'));
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  // The screen below still offers the seat that somebody else has taken: it has to reload.
  expect(refreshed).toHaveBeenCalledTimes(1);
  server.answer('enrollMyReportees', false);
  fireEvent.click(screen.getByTestId('enroll-1'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(stack.open()).toHaveLength(3);

  refreshed.mockClear();
  server.answer('enrollMyReportees', true);
  fireEvent.click(screen.getByTestId('enroll-1'));
  await waitFor(() => expect(stack.open()).toEqual(['ModuleDetailsView', 'NotificationView']));
  expect(server.bodyOf('enrollMyReportees')).toEqual({ moduleId: 5, batchId: 7, selectedLearnerIds: [1] });
  expect(refreshed).toHaveBeenCalledTimes(1);
});

it('enrols nobody who needs an approval, nor while it is unknown whether one is needed', async () => {
  const stack = await open(true);
  const show = vi.spyOn(dialogs, 'show').mockReturnValue(undefined as never);
  server.refuse('entity-mappings', 503);
  fireEvent.click(screen.getByTestId('enroll-1'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));

  server.answer('entity-mappings', { status: 'ACTIVE', workflowId: 31 });
  server.answer('bulk/raise-request', true);
  fireEvent.click(screen.getByTestId('enroll-1'));
  await waitFor(() => expect(show).toHaveBeenCalledTimes(1));
  expect(server.bodyOf('bulk/raise-request')).toMatchObject({
    userIds: [1],
    entityName: 'Ropes~May',
    batchId: 7,
  });
  expect(server.lines().join()).not.toContain('enrollMyReportees');
  expect(stack.open()).toHaveLength(3);
});

it('closes after an enrolment that was on its way when another manager type was chosen', async () => {
  const stack = await open();
  const answer = server.hold('enrollMyReportees');
  fireEvent.click(screen.getByTestId('enroll-1'));
  fireEvent.click(screen.getByText('Line manager'));
  fireEvent.click(await screen.findByText('Site manager'));
  const button = await screen.findByTestId('enroll-1');
  expect(button.getAttribute('aria-disabled')).toBe('true');
  await answer(true);
  await waitFor(() => expect(stack.open()).toEqual(['ModuleDetailsView', 'NotificationView']));
});

it('removes somebody from the batch', async () => {
  const stack = await open();
  server.answer('removeClassroomModuleAudiences', true);
  fireEvent.click(screen.getByTestId('unEnroll-2'));
  await waitFor(() => expect(stack.open()).toEqual(['ModuleDetailsView', 'NotificationView']));
  expect(server.bodyOf('removeClassroom').classRoomAudiences).toEqual([{ UserId: 2 }]);
});

it('offers what the server and the batch allow', () => {
  signInWith({}, { userId: 99 });
  const people = Array.from({ length: 3 }, (_, participantId) => ({ participantId }));
  const stateIn = (code: number, batch?: ModuleBatch, moduleType: number = CLASSROOM) => {
    const { action, isDisabled } = getReporteeEnrolment(
      reportee(1, code),
      new Module({ moduleType } as any),
      batch,
    );
    return isDisabled ? `no ${action}` : action;
  };
  const full = { batchParticipants: people };
  expect([
    stateIn(CAN_ENROLL, undefined, SELFPACED),
    stateIn(ENROLLED, undefined, SELFPACED),
    stateIn(ENROLLED, batchWith({ capacity: 3 }, full)),
    stateIn(BATCH_INSTRUCTOR, batchWith({})),
    stateIn(ACTIVE_IN_SINGLE_BATCH, batchWith({})),
    stateIn(CAN_ENROLL, batchWith({ capacity: 0 }, full)),
    stateIn(CAN_ENROLL, batchWith({ capacity: 3 }, full)),
    stateIn(CAN_ENROLL, batchWith({ capacity: 3, allowWaitList: true, waitlistCapacity: 1 }, full)),
    stateIn(CAN_ENROLL, batchWith({ capacity: 2, allowWaitList: true, waitlistCapacity: 1 }, full)),
    stateIn(CAN_ENROLL, batchWith({ capacity: 2, allowWaitList: true, waitlistCapacity: 0 }, full)),
    stateIn(CAN_ENROLL, batchWith({ registrationClosingDate: '2020-01-01T00:00:00Z' })),
    stateIn(CAN_ENROLL, batchWith({}, { batchStartDate: '2020-01-01T00:00:00Z' })),
  ]).toEqual([
    'enroll',
    null,
    'unEnroll',
    null,
    null,
    'enroll',
    'no enroll',
    'enroll',
    'no enroll',
    'enroll',
    'no enroll',
    'no enroll',
  ]);
});
