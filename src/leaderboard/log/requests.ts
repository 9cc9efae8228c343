import { AppHelper } from '../../core/AppHelper';
import { DateHelper } from '../../core/dates/DateHelper';
import { readRecords } from '../../core/lib/readValues';
import { getJson } from '../../core/requests/request';
import { ApiHelper } from '../../shell/links/ApiHelper';
import type { LogRecord } from './LeaderBoardLog';
import type { PointDefinition } from './ruleBookRows';

export const PAGE_SIZE = 20;

export const getLeaderboardPointDefinitions = async (): Promise<PointDefinition[]> =>
  readRecords(await getJson(AppHelper.getApiUrl('api/admin/getLeaderboardPointDefinitions')));

/** One page of the signed-in person's log. Its first entry may say how many there are in all. */
export async function getLeaderboardLog(offset: number) {
  const query = ApiHelper.getQueryParamsFromObject({
    fetchCount: PAGE_SIZE,
    offset,
    userId: AppHelper.getAppUser().userId,
    timezoneOffsetInMins: DateHelper.getTimeZoneOffset(),
  });
  const { ANALYTICS } = AppHelper.MicroServiceTypes;
  const reply = await getJson(
    AppHelper.getMicroServiceUrl(ANALYTICS, `api/analytics/getLeaderboardLog${query}`),
  );
  const items = readRecords<LogRecord>(reply);
  return { items, totalCount: items[0]?.totalCount || undefined };
}
