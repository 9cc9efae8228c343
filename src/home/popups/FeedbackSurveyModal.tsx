import type { Ref } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppModalAlert } from '../../ui/dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { openSurveyPage } from '../../webapps/openSurveyPage';
import { getSurveyMessage, type PendingSurvey } from './surveyMessage';

interface FeedbackSurveyModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Only the first survey is offered. */
  pendingSurveys: PendingSurvey[];
  navigation: Navigation;
  onSurveyComplete: () => void;
  /** Called when the survey was put off, or opened outside the app. */
  onClose: () => void;
}

/** Asks for feedback on something that the learner took part in. The survey can be taken now or later. */
export function FeedbackSurveyModal(props: FeedbackSurveyModalProps) {
  const { forwardedRef, pendingSurveys, navigation, onSurveyComplete, onClose } = props;
  const alert = useOwnBox(forwardedRef);
  const [survey] = pendingSurveys;
  const show = async () => {
    if (!survey) return;
    const isOutside = await openSurveyPage(navigation, {
      uri: survey.previewUrl,
      moduleData: {},
      showCertificate: false,
      onComplete: () => onSurveyComplete(),
    });
    if (isOutside) onClose();
  };
  const { common, module } = CurrentLanguage.Language;
  return (
    <AppModalAlert
      forwardedRef={alert}
      title={fillTerms(module.feedBackSurvey)}
      message={getSurveyMessage(survey, AppHelper.getAppUser().isK12Segment())}
      positiveText={common.showText}
      onPositive={() => void show()}
      negativeText={module.laterText}
      onNegative={onClose}
    />
  );
}
