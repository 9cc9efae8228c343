import { useEffect, useState } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { AjaxFailure } from '../../../core/requests/AjaxCaller';
import { HTTP_STATUS_CODES } from '../../../core/requests/statusCodes';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../../core/showFailure';
import { CachedSkillHelper } from '../../../models/CachedSkillHelper';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { getBenchScorecardAvailability } from '../../dashboard/requests';
import { clientScoreTile } from './clientScoreTile';
import { fetchClientScores, fetchKpiSummary, fetchPreferredFieldValues, fetchRoleScore } from './requests';
import { countSkills, noSkills } from './skillCounts';
import { ScorecardTypes } from './tiles';

async function loadScorecardTypes(): Promise<number[]> {
  const { scorecardType1Available, scorecardType2Available } = await getBenchScorecardAvailability();
  return [
    ...(scorecardType1Available ? [ScorecardTypes.TYPE_1] : []),
    ...(scorecardType2Available ? [ScorecardTypes.TYPE_2] : []),
  ];
}

async function loadFieldValues(): Promise<string[]> {
  try {
    return await fetchPreferredFieldValues();
  } catch (failure) {
    // If the session has ended, the app already says so: a second message would only disturb.
    const { status } = (failure ?? {}) as Partial<AjaxFailure>;
    if (status === HTTP_STATUS_CODES.UNAUTHORIZED || !AppHelper.retrieveUserToken()) return [];
    showFailure(CurrentLanguage.Language.drawer.failedFetchingAllUDFs);
    return [];
  }
}

const hasRoleScore = () => {
  const { isSkillBasedAssessmentsEnabled, isLXPGrowthEnabled, isLXPProEnabled } = ApplicationSettingsHelper;
  return isSkillBasedAssessmentsEnabled && !isLXPGrowthEnabled && !isLXPProEnabled;
};

/** How long tiles wait for others, in milliseconds. A silent service would hold them back for a minute. */
const PATIENCE = 10_000;

/**
 * What the tiles show besides the statistics. Each part loads by itself, and is simply missing if it fails.
 * `round` counts the loads of the statistics.
 */
export function useSideData(round: number, isLoaded: boolean) {
  const fieldValues = useLoad({ key: ['progressFieldValues'], load: loadFieldValues });
  const scorecards = useLoad({ key: ['progressScorecards'], load: loadScorecardTypes });
  const skills = useLoad({
    key: ['progressSkills'],
    load: async () => countSkills(await CachedSkillHelper.getAllSkills()),
  });
  useRefreshEvents(['refreshSkillList'], skills.refresh);
  const scores = useLoad({
    key: ['progressClientScores', round],
    load: fetchClientScores,
    isEnabled: isLoaded && AppHelper.isZaifixPekrith(),
  });
  const { canShowMetrics, skillScoreConfiguration } = ApplicationSettingsHelper;
  const kpi = useLoad({
    key: ['progressKpi', round],
    load: fetchKpiSummary,
    isEnabled: isLoaded && canShowMetrics,
  });
  const role = useLoad({
    key: ['progressRoleScore', round],
    load: fetchRoleScore,
    isEnabled: isLoaded && hasRoleScore(),
  });
  const [lateRound, setLateRound] = useState<number | null>(null);
  useEffect(() => {
    if (!isLoaded) return;
    const timer = setTimeout(() => setLateRound(round), PATIENCE);
    return () => clearTimeout(timer);
  }, [round, isLoaded]);
  const awaited = {
    pushedSkillCount: skillScoreConfiguration && skills,
    kpiMetrics: canShowMetrics && kpi,
    roleScore: hasRoleScore() && role,
  };
  return {
    /** The keys of tiles that may still come, and are worth waiting for. */
    awaitedTiles: Object.entries(awaited).flatMap(([key, load]) =>
      load && load.loadingState === LoadingState.FETCHING && lateRound !== round ? key : [],
    ),
    myPreferredUDFValues: fieldValues.data ?? [],
    availableScoreCardTypes: scorecards.data ?? [],
    skillCounts: skills.data ?? noSkills,
    scoreTiles: clientScoreTile(scores.data ?? {}),
    myKpiMetricSummaryItem: kpi.data ?? {},
    roleScore: role.data ?? 0,
  };
}
