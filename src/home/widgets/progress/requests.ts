import { addUserFields } from '../../../auth/gates/termsUserFields';
import { AppHelper } from '../../../core/AppHelper';
import { editionSetting } from '../../../core/editions/editionConfiguration';
import { readRecords, withNumbers } from '../../../core/lib/readValues';
import { getJson } from '../../../core/requests/request';
import { MetricsAPIHelper } from '../../../manager/MetricsAPIHelper';
import type { KpiSummary } from './readTile';

/** The learner's newest KPI result. */
export async function fetchKpiSummary(): Promise<KpiSummary> {
  const { userId } = AppHelper.getAppUser();
  const reply = AppHelper.isKpiMetricV2()
    ? await MetricsAPIHelper.getLatestKpiForUsers()
    : await MetricsAPIHelper.getKPIMetricsSummary(userId);
  return reply.summaryItems?.[0] ?? {};
}

/** How well the learner's skills fit their role; 0 without a score. */
export async function fetchRoleScore(): Promise<number> {
  const { SKILL_LEARNING } = AppHelper.MicroServiceTypes;
  const reply = await getJson<{ roleScore?: number } | null>(
    AppHelper.getMicroServiceUrl(SKILL_LEARNING, 'api/roleScores'),
  );
  return Math.round(Number(reply?.roleScore)) || 0;
}

/** The learner's profile fields that the organisation shows on the leaderboard, as readable text. */
export async function fetchPreferredFieldValues(): Promise<string[]> {
  const user = AppHelper.getAppUser();
  const { leaderboardFields } = user.getLeaderboardConfiguration() || {};
  const displayed = readRecords(leaderboardFields).filter((field) => field.displayed);
  const readable: Record<string, any> = {
    metaInformation: user.metaInformation,
    getLeaderboardConfiguration: () => ({ leaderboardFields: displayed }),
  };
  await addUserFields(readable);
  return Object.keys(user.metaInformation ?? {})
    .map((key) => readable[key])
    .filter(Boolean);
}

export interface ClientScores {
  AdvisoryScore?: number;
  LQScore?: number;
}

/** Scores that one client's own HR service keeps. */
export async function fetchClientScores(): Promise<ClientScores> {
  const url = `${editionSetting('HR_SERVICE_URL')}advisory_api/GetAdvisoryUploadScore/`;
  const reply = await getJson(url, {
    headers: [{ name: 'EmployeeCode', value: AppHelper.getAppUser().userName }],
  });
  return withNumbers(readRecords<ClientScores>(reply)[0] ?? {}, ['AdvisoryScore', 'LQScore']);
}
