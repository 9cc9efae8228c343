import { useMemo, useState } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { getExploreDataStatus } from '../exploreStatus';
import { getLevelDescription, getSkillLearningHours } from '../skillRequests';
import type { Growth } from './growthPath';
import { levelToReach, selectLevel, toLevelEntries } from './levelEntries';
import { getSkillDetails, getSkillMetrics } from './requests';

const everything = { isShowExploreTab: true, isExploreModule: true, isExploreArtefact: true };

/** Loads everything for the page of a skill. Only the skill's details are required; the rest may fail. */
export function useMySkill(skillId: number, knownProgress?: Growth | null) {
  const { isLXPGrowthEnabled } = ApplicationSettingsHelper;
  const details = useLoad({ key: ['mySkill', skillId], load: () => getSkillDetails(skillId) });
  const isEnabled = details.loadingState === LoadingState.FETCHED_AND_AVAILABLE;
  const metrics = useLoad({
    key: ['mySkillMetrics', skillId],
    load: () => getSkillMetrics(skillId),
    isEnabled,
  });
  const explore = useLoad({
    key: ['mySkillExplore', skillId],
    load: () => getExploreDataStatus(skillId),
    isEnabled,
  });
  const growth = useLoad({
    key: ['mySkillGrowth', skillId],
    load: () => getSkillLearningHours(skillId),
    isEnabled: isLXPGrowthEnabled,
  });
  const growthLevels = useLoad({
    key: ['competencyLevels'],
    load: getLevelDescription,
    isEnabled: isEnabled && isLXPGrowthEnabled,
  });
  useReloadOnFocus(() => {
    void growth.refresh();
    return metrics.refresh();
  });

  const progress = growth.data ?? knownProgress;
  const current = progress?.currentProficiencyLevel;
  const [openLevel, setOpenLevel] = useState<number | null>(null);
  const levels = useMemo(() => {
    if (growthLevels.data) {
      return selectLevel(toLevelEntries(growthLevels.data, current), openLevel ?? levelToReach(current));
    }
    const known = details.data?.proficiency ?? [];
    return selectLevel(known, openLevel ?? known[0]?.levelId);
  }, [growthLevels.data, details.data, current, openLevel]);

  const isWaiting = isEnabled && metrics.loadingState === LoadingState.FETCHING;
  return {
    loadingState: isWaiting ? LoadingState.FETCHING : details.loadingState,
    retry: details.retry,
    details: details.data ?? {},
    metrics: metrics.data,
    progress,
    levels,
    openLevel: setOpenLevel,
    exploreStatus: explore.data ?? everything,
    isExploreKnown: explore.loadingState !== LoadingState.FETCHING,
  };
}
