import { ViewType } from '../quizTypes';
import type { QuizData, StartRecord } from '../records';
import { startQuiz } from '../requests';
import { getAllQuestionsFromSections } from '../state/questions';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import type { QuizStore } from '../state/quizStore';
import { revealFlags } from '../state/revealFlags';
import type { Answering } from './answering';
import { deviceSession } from './deviceSession';
import { forgetResult } from './ownResult';

export function showDeviceWarning({ dispatch }: QuizStore) {
  dispatch(quizBaseSliceActions.toggleIsLoading(false));
  dispatch(quizBaseSliceActions.updateViewType(ViewType.Alert));
}

/** Shows the questions of a quiz. They must be in the store before one of them can be active. */
export function showQuestions({ getState, dispatch }: QuizStore, quizData: QuizData, questionId?: string) {
  dispatch(questionViewSliceActions.updateQuestions(getAllQuestionsFromSections(quizData.sections)));
  dispatch(questionViewSliceActions.updateSections(quizData.sections ?? []));
  dispatch(quizBaseSliceActions.updateQuizSettings(quizData.settings ?? {}));
  const { isRevealAnswer, isRevealCorrectness } = revealFlags(getState().quizBaseState);
  dispatch(
    questionViewSliceActions.updateActiveQuestionId({
      currentQuestionId: questionId ?? '',
      isRevealAnswer,
      isRevealCorrectness,
    }),
  );
}

export function beginAttempt(
  store: QuizStore,
  answering: Answering,
  { quizData, learnerState: known }: Pick<StartRecord, 'quizData' | 'learnerState'>,
) {
  const learnerState = { ...known, participantRoomId: known?.participantRoomId ?? '' };
  const { dispatch } = store;
  answering.begin(getAllQuestionsFromSections(quizData.sections));
  if (quizData.contentLanguage) dispatch(quizBaseSliceActions.updateQuizLanguage(quizData.contentLanguage));
  dispatch(quizBaseSliceActions.updateQuizExaminationRoomId(learnerState.participantRoomId));
  dispatch(quizBaseSliceActions.updateRemainingTimeInSeconds(quizData.remainTimeInSeconds ?? 0));
  dispatch(questionViewSliceActions.updateLearnerState(learnerState));
  showQuestions(store, quizData, learnerState.questionId);
  dispatch(quizBaseSliceActions.toggleIsLoading(false));
  dispatch(quizBaseSliceActions.updateViewType(ViewType.QuestionsView));
}

/** Starts an attempt, or resumes the one that is under way. */
export async function startAttempt(store: QuizStore, answering: Answering, moduleType: number | undefined) {
  const { quizId, sessionId, activityId, moduleId = 0 } = store.getState().quizBaseState;
  await deviceSession.keep({ quizId, activityId }, sessionId);
  // Even if no reply comes, the attempt may be under way.
  forgetResult({ quizId, moduleId, activityId });
  const started = await startQuiz({ quizId, sessionId, activityId, moduleId, moduleType });
  if (started.isProcessing) showDeviceWarning(store);
  else beginAttempt(store, answering, started);
}
