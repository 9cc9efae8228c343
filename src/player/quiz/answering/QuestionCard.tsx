import { memo } from 'react';
import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import { CardInFront } from '../../frame/CardInFront';
import type { QuizAttempt } from '../QuizAttempt';
import { QuizActivityItem } from '../question/QuizActivityItem';
import type { QuizCardButtonProps } from '../question/QuizCardButton';

export interface QuestionCardActions
  extends Required<
    Pick<QuizCardButtonProps, 'onSubmitQuiz' | 'onNavigateToNextQuestion' | 'showAnswerAllQuestionsMessage'>
  > {
  onPressQuestionList: () => void;
}

interface QuestionCardProps {
  attempt: QuizAttempt;
  question: QuizQuestionAnswer;
  /** From 0. */
  index: number;
  /** A new array after every change, so that `memo` notices it. */
  answers: number[];
  isCurrent: boolean;
  isRevealing: boolean;
  isSaving: boolean;
  canViewReport: boolean;
  isQuizCompleted: boolean;
  /** Always the same object, or every card would re-render. */
  actions: QuestionCardActions;
}

/** One question of an attempt. Memoised, so that only the card that changes re-renders. */
export const QuestionCard = memo(function QuestionCard(props: QuestionCardProps) {
  const { attempt, question, index, answers, isCurrent } = props;
  const { quizSettings } = attempt;
  return (
    <CardInFront isCurrent={isCurrent}>
      <QuizActivityItem
        questionIdentifier={index}
        totalNoOfQuestions={attempt.quizQuestionAnswers.length}
        sectionName={question.getSectionName()}
        questionText={question.getQuestionText()}
        questionObject={question.questionObject}
        participantMultiAnswers={question.getParticipantAnswerData()}
        isRight={question.isRight(true)}
        isRevealing={props.isRevealing}
        shouldRevelExplanation={quizSettings.shouldRevelExplanation}
        questionExplanationText={question.getQuestionExplanationObject()}
        shouldRevealExplanationByQuestion={attempt.isRevealedByQuestion}
        isRevealCorrectnessOfOption={quizSettings.isRevealCorrectnessOfOption}
        isAnswerSelected={answers.length > 0}
        multiSelectOptionEnabled={attempt.multiSelectOptionEnabled}
        savingQuestionNo={props.isSaving ? index : -1}
        isCurrentQuestion={isCurrent}
        allowOnlyForwardNavigation={quizSettings.allowOnlyForwardNavigation}
        isQuizCompleted={props.isQuizCompleted}
        canViewReport={props.canViewReport}
        selectionChange={(optionNumber) => attempt.changeSelectedAnswer(optionNumber, index)}
        onShowReport={() => void attempt.showReport()}
        {...props.actions}
      />
    </CardInFront>
  );
});
