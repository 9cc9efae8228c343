import { useEffect, useEffectEvent } from 'react';
import { AppHelper } from '../../core/AppHelper';
import type { Skill } from '../../models/Skill';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import type { SkillChoice } from './readSkills';
import { fetchSkills } from './requests';

interface SkillsOptions extends SkillChoice {
  /** By default, the skills that the learner has to learn. */
  apiUrl?: string;
  /** Limits the list to this program. */
  programId?: number;
  /** The dashboard's log entry for this widget, to measure its loading time. */
  logInfo?: Record<string, any>;
  /** Called after each load. */
  onLoaded: (skills: Skill[]) => void;
}

/** Loads a list of the learner's skills, and again when they enrol in or complete something. */
export function useSkills(options: SkillsOptions) {
  const { apiUrl, programId = 0, logInfo, onLoaded, isSelfEnrolled, customTodoSkills } = options;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const path = apiUrl || `api/skill/getSkillsForLearner/${encodeURIComponent(programId)}`;
  const choice = { isSelfEnrolled, customTodoSkills };
  const load = useLoad({
    key: ['skills', path, choice, Boolean(logInfo)],
    load: async () => {
      const serviceUrl = AppHelper.getApiUrl(path);
      startTrackLoadingTime();
      const skills = await fetchSkills(serviceUrl, choice);
      if (logInfo) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return skills;
    },
  });
  useRefreshEvents(['refreshSkillList'], load.refresh);

  const report = useEffectEvent(onLoaded);
  useEffect(() => {
    if (load.data) report(load.data);
  }, [load.data]);
  return load;
}
