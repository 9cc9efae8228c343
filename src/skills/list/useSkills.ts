import { useEffect, useEffectEvent } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useRefreshEvents } from '../../media/useRefreshEvents';
import type { Skill } from '../../models/Skill';
import { useLoad } from '../../ui/lists/useLoad';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import type { SkillChoice } from './readSkills';
import { fetchSkills } from './requests';

interface SkillsOptions extends SkillChoice {
  /** Without it, the skills that the learner has to learn. */
  apiUrl?: string;
  /** Only the skills of this program. */
  programId?: number;
  /** The widget's log record, for lists whose loading time is measured. */
  logInfo?: Record<string, any>;
  /** Gets the skills of each reply. */
  onLoaded: (skills: Skill[]) => void;
}

/** One list of the learner's skills, kept up to date with what they take up and finish. */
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
