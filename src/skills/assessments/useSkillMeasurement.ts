import { useEffect } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { showSkillFailure } from '../showSkillFailure';
import { getAssessmentMetric } from './requests';

/** How many assessments the learner has done, and how many are pending. */
export function useSkillMeasurement() {
  const { data, loadingState, refresh } = useLoad({
    key: ['assessmentMetric', AppHelper.getAppUser().userId],
    load: getAssessmentMetric,
  });
  useRefreshEvents(['refreshAssessmentMetric'], refresh);
  const hasFailed = loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  useEffect(() => {
    if (hasFailed) showSkillFailure();
  }, [hasFailed]);
  return { assessmentMetric: data };
}
