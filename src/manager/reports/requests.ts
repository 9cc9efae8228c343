import type { Dayjs } from 'dayjs';
import { AppHelper } from '../../core/AppHelper';
import { isRecord, readNumber, readRecords, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { withQuery } from '../../core/lib/withQuery';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';
import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import { ApiHelper } from '../../shell/links/ApiHelper';
import type { ModuleReport } from '../analyticsExport';
import { buildArtefactQueryParams } from '../buildArtefactQueryParams';
import { PeopleReporteeType } from '../PeopleReporteeType';
import type { DateRange } from '../timePeriods';

/** For lists of modules and of content items. */
export const ROWS_ON_A_PAGE = 25;
export const PEOPLE_ON_A_PAGE = 10;

export interface LearnerModuleReport extends ModuleReport {
  moduleId: number;
  /** Separated by commas. */
  skillNames?: string | null;
  leaderBoardPoint?: number | string | null;
}

export interface ArtefactReport {
  artifactName?: string | null;
  artifactProvider?: string | null;
  artifactType?: string | null;
  /** Names separated by commas, or records. */
  skills?: string | { optionId: number; label: string }[] | null;
  /** Minutes. */
  estimatedDuration?: number | string | null;
  timeSpent?: number | string | null;
  /** Out of 5. */
  rating?: number | null;
  enrolledOn?: string | null;
  completedStatus?: string | null;
}

interface ArtefactFilterConfiguration {
  skills?: { optionId: number; label: string }[];
}

/** How a manager's people are doing in one module. */
export interface ModuleTeamReport {
  moduleId: number;
  moduleName: string;
  moduleImage?: string | null;
  skillName?: string | null;
  moduleType: number;
  userCount?: number | null;
  completionCount: number;
  averageScore: number;
  passPercentage?: number | null;
}

export interface ModuleLearner {
  userId?: number;
  userDisplayName: string;
  userName: string;
  averageScore?: number | null;
  passCount?: number | null;
  /** "Fail", "2 Pass", "2 Pass and 1 Fail". */
  assesmentResult?: string | null;
  publishedOn?: string | null;
  completedOn?: string | null;
  isComplete?: boolean;
  completionPercentage?: number | null;
}

export interface Participant {
  userId: number;
  userFullName: string;
  userName: string;
  lastLoginTime?: string | null;
  appcount: number;
  webcount: number;
  /** Minutes. */
  timeSpent: number;
}

/** The days that a report is about, the last one included. */
export interface Period {
  from: Dayjs;
  to: Dayjs;
}

/** A function, since the services' addresses are only known after signing in. */
const service = (name: 'ANALYTICS' | 'ANALYTICS_DOT_NET_5', path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes[name], path);
const timeZone = () => new Date().getTimezoneOffset();

const readModuleReports = (reply: any) =>
  readRecords<LearnerModuleReport>(isRecord(reply) ? reply.items : reply).map((report) =>
    withNumbers(report, ['moduleType', 'completionLevel', 'assessmentScore']),
  );

/** A page of somebody's modules. */
export async function getModuleAnalyticsForUser(
  userId: number,
  offset: number,
  { fromTimePeriod, toTimePeriod }: Partial<DateRange> = {},
) {
  const query = {
    offset,
    fetchCount: ROWS_ON_A_PAGE,
    timezoneOffsetInMins: timeZone(),
    includeTotalCount: true,
    ...(fromTimePeriod && { fromTimePeriod }),
    ...(toTimePeriod && { toTimePeriod }),
    orderBy: '',
    orderByType: 'asc',
    isReport: false,
  };
  const path = withQuery(`completions/${urlPart(userId)}/report`, query);
  const url = service('ANALYTICS_DOT_NET_5', path);
  return readModuleReports(await expectReply(getJson<any>(url)));
}

/** All of the learner's own modules at once, with their points. */
export async function getOwnModuleAnalytics(userId: number) {
  const url = AppHelper.getApiUrl(`api/analytics/getModuleAnalyticsForLearnerLanding/${urlPart(userId)}`);
  return readModuleReports(await expectReply(getJson<any>(url)));
}

export async function getArtefactsAnalyticsForUser(...question: Parameters<typeof buildArtefactQueryParams>) {
  const path = `artifactByUsers/summary?${new URLSearchParams(buildArtefactQueryParams(...question))}`;
  const reply = await expectReply(getJson<any>(service('ANALYTICS_DOT_NET_5', path)));
  return readRecords<ArtefactReport>(reply.items);
}

export const fetchArtefactFilters = () =>
  expectReply(getJson<ArtefactFilterConfiguration | null>(service('ANALYTICS_DOT_NET_5', 'artifact/config')));

interface Team {
  managerTypeId?: number;
  reporteeType?: PeopleReporteeType;
}

export async function getOrganisationReportByModules(
  { managerTypeId = -1, reporteeType = PeopleReporteeType.EVERYONE }: Team,
  { from, to }: Period,
) {
  const url = AppHelper.getApiUrl('api/organisationalanalytics/getOrganisationReportByModules');
  const reply = await postJson(url, {
    managerTypeId,
    managerId: AppHelper.getAppUser().userId,
    reporteeType,
    startDate: from.toISOString(),
    // The whole last day counts, so take its end.
    endDate: to.endOf('day').toISOString(),
  });
  return readRecords<ModuleTeamReport>(reply).map((report) => ({
    ...withNumbers(report, ['moduleType', 'userCount']),
    completionCount: readNumber(report.completionCount, 0),
  }));
}

interface PageOfPeople {
  offset: number;
  searchText: string;
}

/** The manager's people who take a module. */
export async function getLearnerModuleAnalytics(
  moduleId: number,
  { managerTypeId = -1, reporteeType }: Team,
  { offset, searchText }: PageOfPeople,
) {
  const query = {
    offset,
    fetchCount: PEOPLE_ON_A_PAGE,
    searchText: searchText.toLowerCase(),
    fetchCompletionDetails: true,
    fetchAssesmentDetail: true,
    moduleId,
    fetchAssesmentResult: true,
    managerId: AppHelper.getAppUser().userId,
    managerTypeId,
    fetchNestedReportees: reporteeType === PeopleReporteeType.EVERYONE,
    orderBy: 'userDisplayName',
  };
  const path = withQuery('api/analytics/getLearnerModuleAnalytics', query);
  return readRecords<ModuleLearner>(await getJson(service('ANALYTICS', path)));
}

/** How often and how long a manager's people have been in the app, the latest visitors first. */
export async function getLoginAnalyticsByUser(
  { managerTypeId = -1 }: Team,
  { from, to }: Period,
  { offset, searchText }: PageOfPeople,
) {
  const query = {
    fetchCount: PEOPLE_ON_A_PAGE,
    offset,
    orderBy: 'lastLoginTime',
    orderByType: 'desc',
    startTime: from.toISOString(),
    endTime: to.add(1, 'day').toISOString(),
    fetchTotalCount: false,
    timeZoneOffsetInMins: timeZone(),
    searchText: searchText.toLowerCase(),
    managerId: AppHelper.getAppUser().userId,
    managerTypeId,
  };
  const path = withQuery('api/analytics/getLoginAnalyticsByUser', query);
  return readRecords<Participant>(await getJson(service('ANALYTICS', path))).map((person) => ({
    ...person,
    appcount: readNumber(person.appcount, 0),
    webcount: readNumber(person.webcount, 0),
  }));
}

const timeOf = (date: unknown) => (date ? new Date(date as string).getTime() || 0 : 0);

const newestFirst = (records: LearnerModuleRecord[], field: 'missedOn' | 'publishDate') =>
  [...records]
    .sort((first: any, second: any) => timeOf(second[field]) - timeOf(first[field]))
    .map((record) => new LearnerModule(record));

/** The modules that the signed-in learner has missed, in a certain period or ever. */
export async function getMissedModules({ fromTimePeriod, toTimePeriod }: Partial<DateRange>) {
  const period = ApiHelper.buildTimePeriodQueryString(fromTimePeriod, toTimePeriod);
  const reply = await getJson(AppHelper.getApiUrl(`api/module/getMissedModulesDetail${period}`));
  return newestFirst(readRecords(reply), 'missedOn');
}

/** The signed-in learner's enrolled modules. A period counts only if both its start and its end are given. */
export async function getEnrolledModules({ fromTimePeriod, toTimePeriod }: Partial<DateRange>) {
  const query = {
    getCompletedModules: false,
    ...(fromTimePeriod && toTimePeriod && { fromTimePeriod, toTimePeriod }),
  };
  const reply = await getJson(AppHelper.getApiUrl(withQuery('api/module/getCompletedModulesDetail', query)));
  return newestFirst(readRecords(reply), 'publishDate');
}
