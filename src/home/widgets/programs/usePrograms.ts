import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { arrangePrograms, type SkillScore } from './arrangePrograms';
import type { Program } from './Program';
import { fetchPrograms, fetchSkillScores, getProgramsUrl } from './requests';

interface ProgramsOptions {
  /**
   * Part of the query's key. Strip and page load separately, so that a reload of one doesn't take the other
   * off the screen.
   */
  place: 'strip' | 'page';
  logInfo?: Record<string, any>;
  /** Called with the programs after each reply. */
  onLoaded: (programs: Program[]) => void;
}

/** The learner's programs, scored and ordered as their organisation wants it. */
export function usePrograms({ place, logInfo, onLoaded }: ProgramsOptions) {
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const [config] = useState(ApplicationSettingsHelper.getProgramDetail);
  const hasScores = config?.showProgramScore === true || config?.sortOrder === 'score';
  const scores = useRef<SkillScore[] | null>(null);
  const load = useLoad({
    key: ['programs', place],
    load: async () => {
      startTrackLoadingTime();
      const serviceUrl = getProgramsUrl();
      const [records, newScores] = await Promise.all([
        fetchPrograms(serviceUrl),
        scores.current ?? (hasScores ? fetchSkillScores() : null),
      ]);
      scores.current = newScores;
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return arrangePrograms(records, newScores ?? [], config?.sortOrder);
    },
  });

  useRefreshEvents(['refreshSkillList'], () => {
    scores.current = null;
    return load.refresh();
  });

  const report = useEffectEvent(onLoaded);
  useEffect(() => {
    if (load.data) report(load.data);
  }, [load.data]);
  return { ...load, showsScores: config?.showProgramScore === true };
}
