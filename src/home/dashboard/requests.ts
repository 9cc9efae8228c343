import { AppHelper } from '../../core/AppHelper';
import { withQuery } from '../../core/lib/withQuery';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { getJson } from '../../core/requests/request';

const emptyReply: AjaxFailure = { status: 0, statusText: 'The reply is empty', responseText: '' };

/** Sends a request whose reply must hold a value: an empty reply counts as a failure. */
async function askForValue<T>(...question: Parameters<typeof getJson>): Promise<T> {
  const value = await getJson<T | null>(...question);
  if (value === null || value === undefined) throw emptyReply;
  return value;
}

/** Loads one statistic of the dashboard. With `resultKey`, the value is returned under that name. */
export async function fetchWidgetValue(
  apiName: string,
  resultKey?: string,
  params: Record<string, string> = {},
  ignoreCache = false,
): Promise<Record<string, any>> {
  const value = await askForValue<any>(
    AppHelper.getMicroServiceUrl(
      AppHelper.MicroServiceTypes.ANALYTICS_DOT_NET_5,
      withQuery(`api/analytics/${encodeURIComponent(apiName)}`, { ...params, ignoreCache }),
    ),
    { headers: ignoreCache ? [{ name: 'Korval-Cache-Control', value: 'ignore-cache' }] : [] },
  );
  return resultKey ? { [resultKey]: value } : value;
}

async function requestScorecard<T>(path: string, more: Record<string, unknown> = {}): Promise<T> {
  const query = { userId: AppHelper.getAppUser().userId, ...more };
  const value = await askForValue<T>(
    AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.FUNCTIONS, withQuery(path, query)),
  );
  if (!value) throw emptyReply;
  return value;
}

interface ScorecardAvailability {
  scorecardType1Available: boolean;
  scorecardType2Available?: boolean;
}

export const getBenchScorecardAvailability = () =>
  requestScorecard<ScorecardAvailability>('api/GetBenchScorecardAvailability');

export const getPdfUrlForScorecard = (scorecardType = 1) =>
  requestScorecard<string>('api/GetBenchScorecardPdf', { scorecardType });
