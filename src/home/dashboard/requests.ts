import { AppHelper } from '../../core/AppHelper';
import { withQuery } from '../../core/lib/withQuery';
import { expectReply } from '../../core/requests/expectReply';
import { getJson } from '../../core/requests/request';

/** Loads one statistic of the dashboard. With `resultKey`, the value is returned under that name. */
export async function fetchWidgetValue(
  apiName: string,
  resultKey?: string,
  params: Record<string, string> = {},
  ignoreCache = false,
): Promise<Record<string, any>> {
  const value = await expectReply(
    getJson<any>(
      AppHelper.getMicroServiceUrl(
        AppHelper.MicroServiceTypes.ANALYTICS_DOT_NET_5,
        withQuery(`api/analytics/${encodeURIComponent(apiName)}`, { ...params, ignoreCache }),
      ),
      { headers: ignoreCache ? [{ name: 'Korval-Cache-Control', value: 'ignore-cache' }] : [] },
    ),
  );
  return resultKey ? { [resultKey]: value } : value;
}

function requestScorecard<T>(path: string, more: Record<string, unknown> = {}): Promise<T> {
  const query = withQuery(path, { userId: AppHelper.getAppUser().userId, ...more });
  const url = AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.FUNCTIONS, query);
  return expectReply(getJson<T>(url).then((value) => value || null));
}

interface ScorecardAvailability {
  scorecardType1Available: boolean;
  scorecardType2Available?: boolean;
}

export const getBenchScorecardAvailability = () =>
  requestScorecard<ScorecardAvailability>('api/GetBenchScorecardAvailability');

export const getPdfUrlForScorecard = (scorecardType = 1) =>
  requestScorecard<string>('api/GetBenchScorecardPdf', { scorecardType });
