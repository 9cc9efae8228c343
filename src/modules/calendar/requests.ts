import { AppHelper } from '../../core/AppHelper';
import { DateHelper } from '../../core/dates/DateHelper';
import { readRecords } from '../../core/lib/readValues';
import { withQuery } from '../../core/lib/withQuery';
import { mayHaveArrived } from '../../core/requests/failures';
import { getJson, postJson } from '../../core/requests/request';
import { logFailure } from '../../models/logFailure';
import { User } from '../../models/user/User';
import type { CalendarDateRange, CalendarDayMap } from './CalendarEntry';
import {
  combineDateGroupedModules,
  groupModulesByModuleDuration,
  setModuleDurationBasedOnModuleType,
} from './days';
import { normalizeTrainerCalendarItem, normalizeTrainingEntry, readDripJourneys } from './otherSources';

export interface ManagerType {
  managerTypeId: number;
  managerTypeName: string;
}

export interface Reportee {
  userId: number;
  userName: string;
  firstName?: string;
  lastName?: string;
  userStatus: number;
  managerTypeId: number;
}

/** The people whose calendar is loaded. The user's own calendar has additional sources. */
interface CalendarOwners {
  userIds: number[];
  isOwn: boolean;
}

export interface LoadedDays {
  days: CalendarDayMap;
  /** A source has not replied, so another try may bring more. */
  isPartial?: boolean;
  managerTypes?: ManagerType[];
}

interface CalendarReply {
  moduleItems?: Record<string, any>[] | null;
  managerTypeDefinitions?: ManagerType[] | null;
}

async function getTrainingsForCalendar(range: CalendarDateRange): Promise<CalendarDayMap> {
  const timeZoneOffsetInMins = DateHelper.getTimeZoneOffset();
  const query = { ...range, timeZoneOffsetInMins, V: Date.now() };
  const path = withQuery('/v1/api/trainings-workflows/get-trainings-for-calendar', query);
  const trainings = await getJson(AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.FLE, path));
  return groupModulesByModuleDuration(readRecords(trainings).map(normalizeTrainingEntry));
}

async function getDripJourneyDetailsForCalendar(range: CalendarDateRange): Promise<CalendarDayMap> {
  const path = withQuery('api/journeys/standard/getDripJourneyDetails', { ...range, V: Date.now() });
  const { SKILL_LEARNING } = AppHelper.MicroServiceTypes;
  const journeys = await getJson(AppHelper.getMicroServiceUrl(SKILL_LEARNING, path));
  return setModuleDurationBasedOnModuleType(readDripJourneys(journeys), false);
}

async function getInstructorILTModulesForCalendar(
  range: CalendarDateRange,
  userIds: number[],
): Promise<CalendarDayMap> {
  const url = AppHelper.getApiUrl('api/module/instructors/ilt-modules');
  const reply = await postJson<CalendarReply | null>(url, { ...range, userIds });
  return setModuleDurationBasedOnModuleType(readRecords(reply?.moduleItems), false);
}

async function getTrainerCalendarModules(range: CalendarDateRange): Promise<CalendarDayMap> {
  const url = AppHelper.getApiUrl(withQuery('api/module/trainers/calendar-modules', { ...range }));
  const reply = await getJson<CalendarReply | null>(url);
  const items = readRecords(reply?.moduleItems).map(normalizeTrainerCalendarItem);
  return setModuleDurationBasedOnModuleType(items, false);
}

const isTrainerContextUser = () => User.isSkillMaster(AppHelper.getAppUser().allowedContexts ?? []);

/** What these people learn and teach in a period. The user's own calendar has additional sources. */
export async function getModulesForCalendar(
  range: CalendarDateRange,
  { userIds, isOwn }: CalendarOwners,
): Promise<LoadedDays> {
  const url = AppHelper.getApiUrl('api/module/learners/calendar-modules');
  const reply = await postJson<CalendarReply | null>(url, { ...range, userIds });
  let isPartial = false;
  /** If one of its sources fails, the calendar is shown without it. */
  const orNothing = (source: Promise<CalendarDayMap>) =>
    source.catch((failure): CalendarDayMap => {
      logFailure('Calendar', failure);
      isPartial ||= mayHaveArrived(failure);
      return new Map();
    });
  const others = [
    // The requests that depend on `isOwn` always return the signed-in user's entries, whoever was chosen.
    isOwn && AppHelper.isReportMergerEnabled() && getTrainingsForCalendar(range),
    isOwn && getDripJourneyDetailsForCalendar(range),
    getInstructorILTModulesForCalendar(range, userIds),
    isOwn && isTrainerContextUser() && getTrainerCalendarModules(range),
  ].flatMap((source) => (source ? [orNothing(source)] : []));
  const own = setModuleDurationBasedOnModuleType(readRecords(reply?.moduleItems), false);
  const days = combineDateGroupedModules([own, ...(await Promise.all(others))]);
  return {
    days,
    isPartial,
    managerTypes: readRecords(reply?.managerTypeDefinitions),
  };
}

/** All modules that are open to enrolment, whatever their date. */
export async function getUpcomingModulesForCalendar(): Promise<LoadedDays> {
  const reply = await getJson<CalendarReply | null>(AppHelper.getApiUrl('api/module/getUpcomingModules'));
  return { days: setModuleDurationBasedOnModuleType(readRecords(reply?.moduleItems), true) };
}

export const getMyReporteesForCalendar = async (): Promise<Reportee[]> =>
  readRecords<Reportee>(await getJson(AppHelper.getApiUrl(`api/user/getMyReportees?V=${Date.now()}`)));
