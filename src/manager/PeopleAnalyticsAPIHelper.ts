import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { expectList, expectReply } from '../core/requests/expectReply';
import { getJson, postJson } from '../core/requests/request';
import type { PeopleReporteeType } from './PeopleReporteeType';

export interface ManagerType {
  managerTypeId: number;
  managerTypeName: string;
}

/** One reportee's figures, summed up over all modules. */
export interface ReporteeReport {
  /** The person's id for lists, KPI results and details. */
  userId: number;
  /** The person's id as `managerId`, to open their own team. */
  user_Id: number;
  userName: string;
  userFullName: string;
  managerTypeId: number;
  hasReportees: boolean;
  skillCount: number;
  moduleCount: number;
  participationCount: number;
  completionCount: number;
  passCount: number;
  assesmentCount: number;
  averageScore: number;
}

/** The figures of all people who have the same value in a profile field, such as one region. */
export interface FieldValueReport {
  fieldValue: string;
  listId: number;
  fieldName: string;
  userCount?: number | null;
  skillCount: number;
  moduleCount: number;
  participationPercentage?: number | null;
  completionPercentage?: number | null;
  passPercentage: number;
  averageScore: number;
  assesmentCount: number;
}

/** The progress of a manager's people in one journey. */
export interface JourneyReport {
  journeyId: number;
  journeyName: string;
  journeyDescription?: string | null;
  userCount: number;
  journeyModuleCount: number;
  assessmentCount: number;
  averageScore?: number | null;
  avgParticipationPercentage?: number | null;
  avgCompletionPercentage?: number | null;
}

export interface JourneyLearnerReport {
  userId: number;
  userName: string;
  moduleCount: number;
  assesmentCount: number;
  averageScore?: number | null;
  avgCompletionPercentage?: number | null;
}

interface ReportQuery {
  managerTypeId: number;
  /** Whose reportees: those of the signed-in manager, or of a reportee who manages people too. */
  managerId: number;
  reporteeType: PeopleReporteeType;
  /** An empty text means no limit. */
  fromTimePeriod?: string;
  toTimePeriod?: string;
  timePeriodType?: number;
  fieldId?: number;
  fieldValue?: number | string;
}

const myId = () => AppHelper.getAppUser().userId;
const report = (name: string) => AppHelper.getApiUrl(`api/organisationalanalytics/${name}`);
const analytics = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.ANALYTICS, `api/${path}`);

const get = <Reply>(url: string) => expectReply(getJson<Reply | null>(url));
const post = <Reply>(url: string, body: object) => expectReply(postJson<Reply | null>(url, body));

export const managerTypesUrl = () => report('getManagerTypeDefinitions');

/** Requests for figures about the learning of a manager's people. */
export const PeopleAnalyticsAPIHelper = {
  /** Has the server build an Excel file from the rows in `body`. */
  exportPeopleAnalyticsReport: (body: object) =>
    post<{ fileUrl?: string }>(AppHelper.getApiUrl('api/user/exportDataToExcel?exportAsFile=true'), body),

  fetchCompletionDetails: (managerTypeId: number, reporteeType: PeopleReporteeType) =>
    post<{ moduleCompletionPercentage?: number; assesmentPassPercentage?: number }>(
      report('getOrganisationReportAggregateCounts'),
      { managerId: myId(), managerTypeId, reporteeType },
    ),

  /** Null if nobody follows a journey. */
  getJourneyAnalyticsForReportees: () =>
    getJson<JourneyReport[] | null>(analytics('manager/analytics/journeys')),

  getLearnerAnalytics: (journeyId: number) =>
    getJson<JourneyLearnerReport[] | null>(
      analytics(
        `analytics/getLearnerAnalytics?managerId=${urlPart(myId())}&fetchAssesmentDetail=true` +
          '&fetchParticipationDetails=true&includeInActiveUsers=true&fetchCompletionDetails=true' +
          `&journeyId=${urlPart(journeyId)}&fetchModuleSpecificDetails=true&includeJourneyNotStartedUsers=true`,
      ),
    ),

  getManagerTypeDefinitions: () => expectList(getJson<ManagerType[] | null>(managerTypesUrl())),

  getOrganisationReportByUDF: (query: ReportQuery) =>
    post<FieldValueReport[]>(report('getOrganisationReportByUDF'), query),

  getOrganisationReportByUser: (query: ReportQuery) =>
    post<ReporteeReport[]>(report('getOrganisationReportByUser'), query),

  /** Has one record for each person and module. */
  getOrganisationReportByUserForUDF: (query: ReportQuery) =>
    post<{ userId: number; userName: string; completionPercentage: number }[]>(
      report('GetOrganisationReportByUserForUDF'),
      query,
    ),

  getReporteesPartcipationDetails: (managerTypeId: number) =>
    get<
      {
        registeredUserCount: number;
        activeInLast30DaysUserCount: number;
        neverLoggedInUserCount: number;
        averageParticipationPercentage: number;
      }[]
    >(
      analytics(
        `analytics/getReporteesPartcipationDetails?managerId=${urlPart(myId())}&managerTypeId=${urlPart(managerTypeId)}`,
      ),
    ),

  getUserDefinedFieldList: () =>
    get<{ fieldId: number; fieldName: string; fieldType: number | string }[]>(
      report('getUserDefinedFieldList'),
    ),
};
