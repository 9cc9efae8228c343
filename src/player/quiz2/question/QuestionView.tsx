import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { appState } from '../../../platform/appState';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { ViewType } from '../quizTypes';
import { useQuizStore } from '../state/QuizV2Provider';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import { QuestionAlert } from './QuestionAlert';
import { QuestionCarousel } from './QuestionCarousel';
import { QuestionHeader } from './QuestionHeader';
import { QuestionViewFooter } from './QuestionViewFooter';
import { QuizHeader } from './QuizHeader';

/** Shows the questions, to answer them or to review them afterwards. */
export function QuestionView({ onBack }: { onBack: () => void }) {
  const { state, dispatch, answering } = useQuizStore();
  const { activeQuestionIndex, isTimeOver } = state.questionViewState;
  const modalRef = useRef<ModalBoxHandle>(null);
  const confirm = () => modalRef.current?.open();

  useEffect(
    () => appState.subscribe((next) => (next === 'active' ? answering.resumeTime() : answering.pauseTime())),
    [answering],
  );

  const onClickHeaderButton = () => {
    if (state.quizBaseState.isReviewQuestions) {
      dispatch(quizBaseSliceActions.updateViewType(ViewType.ResultView));
    } else if (isTimeOver) void answering.onSubmitAllQuiz();
    else confirm();
  };
  const onQuestionAlertSubmit = () => {
    modalRef.current?.close();
    void answering.onSubmitAllQuiz();
  };
  const onTimeOut = () => {
    modalRef.current?.close();
    void answering.onTimeOut();
  };
  return (
    <View style={styles.screen}>
      <QuizHeader onClickBack={onBack} onClickQuizActionButton={onClickHeaderButton} onTimeOut={onTimeOut} />
      <QuestionHeader />
      <QuestionCarousel />
      <QuestionViewFooter
        onPressNext={() => answering.onPressNext(confirm)}
        onPressPrevious={() => answering.goTo(activeQuestionIndex - 1)}
      />
      <QuestionAlert modalRef={modalRef} onSubmitQuiz={onQuestionAlertSubmit} />
    </View>
  );
}

const styles = AppStyleSheet.create({ screen: { flex: 1, paddingVertical: 16 } });
