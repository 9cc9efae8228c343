import { AppHelper } from '../../core/AppHelper';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { withQuery } from '../../core/lib/withQuery';
import { getJson } from '../../core/requests/request';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { type CoachableRecord, CoachingHelper, type PeopleStatus } from '../CoachingHelper';

export interface Reportee extends CoachableRecord {
  userId: number;
  userFullName: string;
  profilePic?: string;
  skillCount: number;
  completionCount: number;
  moduleCount: number;
  kpiMetricName?: string;
  peopleStatus?: PeopleStatus;
}

const MAX_COUNT = 6;

function retrieveUserReportees(managerTypeId: number, more: object) {
  const query = {
    userId: AppHelper.getAppUser().userId,
    managerTypeId,
    skipCount: 0,
    fetchKpiValue: Boolean(ApplicationSettingsHelper.canShowMetrics),
    fetchPeerMetrics: Boolean(ApplicationSettingsHelper.peerCoachingEnabled),
    fetchPeersOnly: false,
    takeCount: MAX_COUNT,
    ...more,
  };
  const serviceUrl = AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes.METRICS,
    withQuery('v1/api/userReportee', query),
  );
  return { serviceUrl, reply: getJson(serviceUrl) };
}

const rank = (value: unknown) => Number(value ?? 0);

/** The people who need their manager most come first. */
export const inOrder = (reportees: readonly Reportee[]) =>
  reportees
    .map((one) => ({ ...one, peopleStatus: CoachingHelper.getMyPeopleStatus(one) }))
    .sort(
      (one, other) =>
        rank(one.peopleStatus ?? other.peopleStatus) - rank(other.peopleStatus ?? one.peopleStatus) ||
        rank(one.kpiScore) - rank(other.kpiScore) ||
        (one.userFullName < other.userFullName ? -1 : Number(one.userFullName > other.userFullName)),
    );

/** The manager's people; if there are few, peers fill up the list. */
export async function loadReportees(managerTypeId: number, onReply: (serviceUrl: string) => void) {
  const own = retrieveUserReportees(managerTypeId, {});
  const { items, totalCount } = readRecord(await own.reply);
  onReply(own.serviceUrl);
  const reportees = readRecords<Reportee>(items);
  const missing = MAX_COUNT - Number(totalCount ?? 0);
  if (missing > 0) {
    // If the peers can't be loaded, the manager's own people are still shown.
    const peers = await retrieveUserReportees(managerTypeId, {
      fetchPeersOnly: true,
      takeCount: missing,
    }).reply.catch(() => null);
    reportees.push(...readRecords<Reportee>(readRecord(peers).items));
  }
  return inOrder(reportees);
}
