import { useWindowDimensions } from 'react-native';
import { SnapCarousel } from '../../carousel/SnapCarousel';
import { triggerHapticFeedback } from '../controls/hapticFeedback';
import { useQuizSettings, useQuizStore } from '../state/QuizV2Provider';
import { QuizQuestionItem } from './QuizQuestionItem';

const PAGE_SHARE = 0.88;

/**
 * A card for each question. If the quiz reveals each answer, the learner cannot swipe, only use the buttons.
 */
export function QuestionCarousel() {
  const { state, answering } = useQuizStore();
  const { questions, activeQuestionIndex, selectedQuestion } = state.questionViewState;
  const { isRevealType } = useQuizSettings();
  const pageWidth = Math.round(useWindowDimensions().width * PAGE_SHARE);
  return (
    <SnapCarousel
      index={Math.max(activeQuestionIndex, 0)}
      keys={questions.map(({ questionId }) => questionId)}
      pageWidth={pageWidth}
      canSwipe={state.quizBaseState.isReviewQuestions || !isRevealType}
      onSnapToItem={(index) => {
        triggerHapticFeedback();
        answering.goTo(index);
      }}
      renderPage={(index) => {
        const isActive = index === activeQuestionIndex;
        const item = (isActive && selectedQuestion) || questions[index];
        return <QuizQuestionItem item={item} isActiveQuestion={isActive} />;
      }}
    />
  );
}
