import { AppHelper } from '../../../core/AppHelper';
import { readRecords } from '../../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { fetchWidgetValue } from '../../dashboard/requests';

type Statistic = Record<string, any>;
type Row = [isShown: unknown, apiName: string, resultKey?: string];

const widgetSettings = (): Record<string, unknown> =>
  readRecords(ApplicationSettingsHelper.landingPageWidgets).find(
    ({ componentId }) => componentId === 'learningProgressIndicator',
  ) ?? {};

const start = (rows: Row[], params: Record<string, string>, ignoreCache: boolean): Promise<Statistic>[] =>
  rows
    .filter(([isShown]) => isShown)
    .map(([, apiName, resultKey]) => fetchWidgetValue(apiName, resultKey, params, ignoreCache));

/** Starts the requests for the learning statistics that the organisation shows. */
export function getLearningStatisticsApis(params: Record<string, string> = {}, ignoreCache = false) {
  const { isCertificateEarnedEnabled, isModuleAnalyticsEnabled } = widgetSettings();
  const rows: Row[] = [
    [isCertificateEarnedEnabled, 'getCertificatesEarnedCountForLearner', 'certificatesEarned'],
    [AppHelper.isBuzzAvailable(), 'getBuzzPostCountForLearner', 'buzzPostsPosted'],
    [isModuleAnalyticsEnabled, 'getModuleAnalyticsCountForLearner'],
  ];
  return start(rows, params, ignoreCache);
}

/** Starts the requests for rank, teams and skills, which don't depend on a period. */
export function getAdditionalStatisticsApis(params: Record<string, string> = {}, ignoreCache = false) {
  const { isCurrentUserRankEnabled, isSkillAnalyticsEnabled } = widgetSettings();
  const hasTeams =
    ApplicationSettingsHelper.appEntitlements?.isLearningTeamsEnabled && AppHelper.isTeamsAvailable();
  const rows: Row[] = [
    [isCurrentUserRankEnabled, 'getUserRankForLearner', 'currentUserRank'],
    [hasTeams, 'getTeamCountForLearner', 'confirmedTeamsCount'],
    [isSkillAnalyticsEnabled, 'getSkillAnalyticsCountForLearner'],
  ];
  return start(rows, params, ignoreCache);
}
