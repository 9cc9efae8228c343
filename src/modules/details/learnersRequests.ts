import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';

export const LEARNERS_ON_A_PAGE = 20;

export interface LearnerRow {
  userId: number | string;
  userDisplayName: string;
  /** The number of learners on all pages, if the server counts them. */
  totalCount?: number;
}

export async function getModuleAudience(
  moduleId: number,
  offset: number,
  fetchCount: number,
): Promise<LearnerRow[]> {
  const path = `api/analytics/getLearnerModuleAnalytics?offset=${offset}&fetchCount=${fetchCount}&moduleId=${encodeURIComponent(moduleId)}&fetchTotalCount=true&fetchDistinctBatchUsersCount=true`;
  const reply = await getJson(AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.ANALYTICS, path));
  if (reply !== null && !Array.isArray(reply)) throw new Error('The reply is no list of learners');
  return reply ?? [];
}
