import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectList, expectReply } from '../core/requests/expectReply';
import { getJson, postJson } from '../core/requests/request';
import { throwIfRefused } from '../core/requests/throwIfRefused';

export const REPORTEES_ON_A_PAGE = 25;

export interface ManagerType {
  managerTypeId: number;
  managerTypeName: string;
}

/** A reportee to enrol. Beside the fields below, the record has the organisation's own profile fields. */
export interface EnrollableReportee {
  userId: number | string;
  userName?: string;
  userFirstName?: string;
  userLastName?: string;
  userFields?: { fieldName: string; fieldValue?: string | null }[] | null;
  enrollmentDetail?: {
    /** One of `EnrollmentStatusCodes`. */
    enrollmentStatusCode?: number;
    enrolledStatusMessage?: string | null;
  } | null;
}

/** Posts a change. A reply that says no is a failure, too. */
async function change(path: string, body: object): Promise<void> {
  throwIfRefused(await expectReply(postJson(AppHelper.getApiUrl(path), body)));
}

export const getAvailableManagerTypes = (): Promise<ManagerType[]> =>
  expectList(getJson(AppHelper.getApiUrl('modular/v1/api/users/currentuser/get-available-managertypes')));

/** One page of the people whom this manager may enrol, each with their enrolment status for the module. */
export async function getMyReporteesToEnroll(
  moduleId: number,
  batchId: number,
  managerTypeId: number,
  pageNumber: number,
): Promise<EnrollableReportee[]> {
  const path = `api/user/searchReporteesForModuleEnrollment/${urlPart(moduleId)}?batchId=${urlPart(batchId)}`;
  const asked = postJson<{ userDetails?: EnrollableReportee[] | null } | null>(AppHelper.getApiUrl(path), {
    pagingInfo: { pageSize: REPORTEES_ON_A_PAGE, pageNumber },
    toIncludeSensitiveFields: false,
    fetchOnlyActiveUsers: true,
    fetchAllUsers: false,
    excludeSelectedUsers: true,
    userIdsToExclude: [],
    fetchUserWithValidEmailIds: false,
    includeSkillScore: true,
    excludeLockedUsers: false,
    sortSelectedUsers: [],
    FetchReportees: true,
    ManagerTypeId: managerTypeId,
  });
  return (await expectReply(asked)).userDetails ?? [];
}

export const enrollReporteeToModule = (moduleId: number, learnerId: number) =>
  change('api/module/publishToReportees', { moduleId, selectedLearnerIds: [learnerId] });

export const enrollReporteeToClassRoomModule = (moduleId: number, batchId: number, learnerId: number) =>
  change('api/module/enrollMyReporteesToClassRoomModule', {
    moduleId,
    batchId,
    selectedLearnerIds: [learnerId],
  });

export const unEnrollLearner = (moduleId: number, batchId: number, userId: number | string) =>
  change('api/module/removeClassroomModuleAudiences', {
    moduleId,
    batchId,
    classRoomAudiences: [{ UserId: userId }],
  });
