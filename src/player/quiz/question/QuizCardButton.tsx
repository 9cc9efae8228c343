import { useRef } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { readingColumn } from '../../../ui/columns';
import { AppModalAlert } from '../../../ui/dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useInView } from '../../../ui/useInView';
import { useReadingPause } from '../../useReadingPause';

export interface QuizCardButtonProps {
  /** The question's position, from 0. */
  questionIdentifier: number;
  totalNoOfQuestions?: number;
  /** The card shows the outcome, and its options cannot change. */
  isRevealing?: boolean;
  /** The learner makes each answer final on its own card. */
  shouldRevealExplanationByQuestion?: boolean;
  /** An option is chosen. */
  isAnswerSelected?: boolean;
  /** Position of the card whose answer is being saved, -1 for none. */
  savingQuestionNo?: number;
  allowOnlyForwardNavigation?: boolean;
  isQuizCompleted?: boolean;
  canViewReport?: boolean;
  onSubmitQuiz?: () => void;
  onNavigateToNextQuestion?: () => void;
  onShowReport?: () => void;
  showAnswerAllQuestionsMessage?: () => void;
}

/** What the card's one button says and does. */
function actionOf(props: QuizCardButtonProps, askToGoOn: () => void) {
  const { isRevealing, canViewReport, shouldRevealExplanationByQuestion: isByQuestion } = props;
  const { allowOnlyForwardNavigation: isForwardOnly, isQuizCompleted, isAnswerSelected } = props;
  const { activity, common } = CurrentLanguage.Language;
  const { quiz } = activity;
  const isLast = props.questionIdentifier === (props.totalNoOfQuestions ?? 1) - 1;

  if (isRevealing && isLast) {
    return canViewReport
      ? { title: quiz.showReport, onPress: props.onShowReport }
      : { title: quiz.submit, onPress: props.showAnswerAllQuestionsMessage };
  }
  if (!isRevealing && (isByQuestion || isLast)) {
    return {
      title: isByQuestion ? quiz.submitAnswer : quiz.submit,
      onPress: props.onSubmitQuiz,
      isDisabled: isByQuestion && !isAnswerSelected,
      isSaving: props.savingQuestionNo === props.questionIdentifier,
    };
  }
  const mayGoOn = !isForwardOnly || isAnswerSelected || isQuizCompleted;
  return {
    title: isForwardOnly && !isQuizCompleted ? quiz.submitAndNext : common.next,
    onPress: mayGoOn ? props.onNavigateToNextQuestion : askToGoOn,
  };
}

/**
 * The button at the bottom of a question's card: makes the answer final, shows the next question, hands in or
 * opens the result.
 */
export function QuizCardButton(props: QuizCardButtonProps) {
  const question = useRef<ModalBoxHandle>(null);
  const {
    title,
    onPress,
    isDisabled = false,
    isSaving = false,
  } = actionOf(props, () => question.current?.open());
  const isVerdictNew = useReadingPause(Number(props.isRevealing ?? false));
  const { activity, common } = CurrentLanguage.Language;
  return (
    <BottomBar isBare isShown={useInView()} style={styles.foot}>
      <AppButton
        buttonNeutral
        touchableStyle={readingColumn}
        title={title}
        textType={TextType.SEMIBOLD}
        onPress={onPress}
        disabled={isDisabled || isSaving || isVerdictNew}
        showSpinner={isSaving}
        spinnerColor={CurrentTheme.Theme.PRIMARYCOLOR}
        testID="quiz-go-on"
      />
      {props.allowOnlyForwardNavigation && (
        <AppModalAlert
          forwardedRef={question}
          message={activity.quiz.proceedWithoutAnswering}
          positiveText={common.proceedText}
          onPositive={props.onNavigateToNextQuestion}
        />
      )}
    </BottomBar>
  );
}

const styles = AppStyleSheet.create({
  foot: {
    padding: 12,
    borderTopWidth: AppStyleSheet.hairlineWidth,
    borderColor: CurrentTheme.Theme.BORDER,
  },
});
