import { useEffect, useReducer, useState } from 'react';
import { type Moment, thisMoment } from '../../core/dates/measuredTime';
import type { Navigation } from '../../core/Navigation';
import { logFailure } from '../../models/logFailure';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import type { OpenModule } from '../module/openingOf';
import { wasReset } from '../moduleResets';
import { canShowCertificate, canShowSurveyPopup } from './completionRules';
import { moduleEndSteps } from './moduleEndSteps';
import { openSurvey } from './openSurvey';

interface NextStepsOptions {
  opening: OpenModule;
  isListOnShow: boolean;
  navigation: Navigation;
  reload: () => void;
  /** Produces and shows the certificate. */
  handleCertificate: () => void;
}

/** The survey and the certificate of a completed module. */
export function useNextSteps(options: NextStepsOptions) {
  const { opening, isListOnShow, navigation, reload, handleCertificate } = options;
  const { module } = opening;
  /** When the learner has taken the survey or opened the certificate during this visit. */
  const [takenAt, setTakenAt] = useState<Moment | null>(null);
  const [, redraw] = useReducer((count: number) => count + 1, 0);

  useEffect(() => {
    const canAsk = module.isSelfPaced() && module.getMetaInformation().isSurveyEnabled === true;
    if (!canAsk || !moduleEndSteps.evaluation()) return;
    ModuleActivitiesApi.getAvailableEvaluationDetail(module).then(
      ({ evaluationId, evaluationRunId, evaluationName }) => {
        Object.assign(module, { evaluationId, evaluationRunId, evaluationName });
        redraw();
      },
      // For a module without an evaluation, the request rejects with nothing.
      (failure) => failure && logFailure('ModuleCompletion', failure),
    );
  }, [module]);

  const isTakenNow = takenAt !== null && !wasReset(opening, takenAt);
  const hasCertificate = isListOnShow && canShowCertificate({ ...opening, isTakenNow });
  const onSurveyComplete = () => {
    setTakenAt(thisMoment());
    if (canShowCertificate({ ...opening, isTakenNow: true })) handleCertificate();
  };
  return {
    canShowSurveyPopup: isListOnShow && canShowSurveyPopup({ ...opening, isTakenNow }),
    canShowCertificate: hasCertificate,
    openCertificateView: () => {
      setTakenAt(thisMoment());
      handleCertificate();
    },
    openSurveyView: () =>
      void openSurvey({ navigation, module, hasCertificate, onCompleted: onSurveyComplete, reload }),
  };
}
