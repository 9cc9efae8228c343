import { type Account, reporteesOf } from '../data/accounts.ts';
import type { ClassroomBatch } from '../data/classroom.ts';
import type { Module } from '../data/module.ts';
import { EventType } from '../data/notifications.ts';
import { userFieldsOf } from '../data/userFields.ts';
import { findModule, learnerOf } from '../learning.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { askForApproval } from './approvals.ts';
import { withdrawNotices } from './notifications.ts';
import { readablePerson } from './profile.ts';

const Status = { CAN_ENROLL: 0, ENROLLED: 1, BATCH_INSTRUCTOR: 2, ACTIVE_IN_SINGLE_BATCH: 3 } as const;
const ManagerType = { REPORTING: 1, SITE: 2 } as const;
const LOCATION = 2;

export const managerTypes = [
  { managerTypeId: ManagerType.REPORTING, managerTypeName: 'Reporting manager' },
  { managerTypeId: ManagerType.SITE, managerTypeName: 'Site manager' },
];

function enrollmentDetail(person: Account, module: Module, batchId: number) {
  const batchOf = (id: number | undefined): ClassroomBatch | undefined =>
    module.batches?.find((one) => one.batchId === id);
  if (batchOf(batchId)?.trainer === person.userName) {
    return { enrollmentStatusCode: Status.BATCH_INSTRUCTOR, enrolledStatusMessage: '' };
  }
  const enrolment = learnerOf(person).enrolments.get(module.moduleId);
  if (!enrolment) return { enrollmentStatusCode: Status.CAN_ENROLL, enrolledStatusMessage: '' };
  if (!batchId || enrolment.batchId === batchId) {
    return { enrollmentStatusCode: Status.ENROLLED, enrolledStatusMessage: '' };
  }
  return {
    enrollmentStatusCode: Status.ACTIVE_IN_SINGLE_BATCH,
    enrolledStatusMessage: batchOf(enrolment.batchId)?.name ?? '',
  };
}

/** Managers enrol people of their team in modules. */
export const reporteeRoutes = [
  memberRoute('GET', '/main/v1/api/users/currentuser/get-available-managertypes', (_, me) =>
    reporteesOf(me.userId).length > 0 ? managerTypes : [],
  ),
  memberRoute(
    'POST',
    '/main/api/user/searchReporteesForModuleEnrollment/:moduleId',
    ({ params, query, body }, me) => {
      const module = findModule(params.moduleId, me);
      const { pageNumber, pageSize } = body.pagingInfo ?? {};
      if (!(pageNumber >= 1 && pageSize >= 1)) throw badRequest('Which page?');
      const team = reporteesOf(me.userId).filter(
        ({ fields }) => body.ManagerTypeId !== ManagerType.SITE || fields[LOCATION] === me.fields[LOCATION],
      );
      return {
        userDetails: team.slice((pageNumber - 1) * pageSize, pageNumber * pageSize).map((one) => ({
          userId: one.userId,
          userName: one.userName,
          userFirstName: one.firstName,
          userLastName: one.lastName,
          userFields: userFieldsOf(one).map(({ fieldName, listItemValue }) => ({
            fieldName,
            fieldValue: listItemValue,
          })),
          enrollmentDetail: enrollmentDetail(one, module, Number(query.get('batchId'))),
        })),
      };
    },
  ),
  memberRoute('POST', '/main/api/module/removeClassroomModuleAudiences', ({ body }, me) => {
    const { moduleId } = findModule(body.moduleId, me);
    if (!Array.isArray(body.classRoomAudiences)) throw badRequest('Nobody was named.');
    for (const { UserId } of body.classRoomAudiences) {
      const person = readablePerson(Number(UserId), me);
      const { enrolments } = learnerOf(person);
      if (enrolments.get(moduleId)?.batchId !== body.batchId) throw badRequest('They are in another batch.');
      enrolments.delete(moduleId);
      withdrawNotices(person, EventType.CLASSROOM_INVITE, moduleId);
    }
    return true;
  }),
  memberRoute('POST', '/svc/approval-workflow/api/workflows/bulk/raise-request', ({ body }, me) => {
    if (!Array.isArray(body.userIds) || body.userIds.length === 0) throw badRequest('Nobody was named.');
    const people = body.userIds.map((userId) => readablePerson(userId, me));
    const asked = people.map((one) => askForApproval(one, findModule(body.entityId, one)));
    return asked.includes(true) ? true : 'REQUEST_ALREADY_EXISTS';
  }),
];
