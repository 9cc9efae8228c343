import { parseJson } from '../../../core/lib/parseJson';
import { readList, readNumber } from '../../../core/lib/readValues';
import { forThisSession } from '../../../core/requests/forThisSession';
import { ViewType } from '../quizTypes';
import type { ResultRecord, StatusRecord } from '../records';
import { getActivityById, getAvailableLanguages, getProcessingStatus } from '../requests';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import type { QuizStore } from '../state/quizStore';
import type { Answering } from './answering';
import { deviceSession } from './deviceSession';
import { timeInDoubt, withOwnResult } from './ownResult';
import { showDeviceWarning, showQuestions, startAttempt } from './startAttempt';

export interface QuizAddress {
  moduleId: number;
  activityId: number;
  isHostedModule: boolean;
  moduleType: number | undefined;
}

function showResultView(store: QuizStore, result: ResultRecord) {
  const { dispatch } = store;
  const { quizData, visibilityOfReviewButton } = result;
  dispatch(quizBaseSliceActions.toggleIsLoading(false));
  dispatch(questionViewSliceActions.updateSubmitAllResponse(result));
  dispatch(quizBaseSliceActions.updateViewType(ViewType.ResultView));
  if (quizData?.contentLanguage) {
    dispatch(quizBaseSliceActions.updateQuizLanguage(quizData.contentLanguage));
  }
  if (quizData && visibilityOfReviewButton) showQuestions(store, quizData);
}

async function fetchAvailableLanguages({ getState, dispatch }: QuizStore, quizId: string) {
  const languages = readList(await getAvailableLanguages(quizId));
  if (languages.length === 0) throw new Error('The quiz is there in no language');
  dispatch(quizBaseSliceActions.toggleIsLoading(false));
  if (languages.length > 1) {
    dispatch(quizBaseSliceActions.updateAvailableLanguages(languages));
    dispatch(quizBaseSliceActions.updateViewType(ViewType.LanguageSelection));
    return;
  }
  if (languages[0] !== getState().quizBaseState.quizLanguage) {
    dispatch(quizBaseSliceActions.updateQuizLanguage(languages[0]));
  }
  dispatch(quizBaseSliceActions.updateViewType(ViewType.InstructionView));
}

/** Loads the quiz and chooses the first view for the learner. Rejects if there is nothing to show. */
export async function openQuiz(store: QuizStore, answering: Answering, address: QuizAddress) {
  const { moduleId, activityId, isHostedModule, moduleType } = address;
  const activity = await getActivityById(moduleId, activityId, isHostedModule);
  const quizId = String(parseJson(activity.metaInformation ?? '')?.quizId ?? '');
  if (!quizId) throw new Error('The activity names no quiz');
  const analyticsId = readNumber(activity.analyticsId, 0);
  const readStatus = async (sessionId: string): Promise<StatusRecord> => {
    const place = { quizId, moduleId, activityId, sessionId };
    store.dispatch(quizBaseSliceActions.updateQuizDetails({ ...place, analyticsId }));
    const status = withOwnResult(place, await getProcessingStatus(quizId, sessionId, activityId, moduleId));
    const wait = status.isStarting ? timeInDoubt(place) : 0;
    if (wait === 0) return status;
    // Resuming an attempt that was handed in would start the next one.
    await forThisSession(new Promise((resolve) => setTimeout(resolve, wait)));
    return readStatus(sessionId);
  };

  const sessionId = await deviceSession.open({ quizId, activityId });
  let status = await readStatus(sessionId);
  const lastSession = status.isProcessing && (await deviceSession.lastOf(quizId));
  // The "other device" may be this one: it may have started the attempt in another activity with the same quiz.
  if (lastSession && lastSession !== sessionId) status = await readStatus(lastSession);
  if (status.isProcessing) showDeviceWarning(store);
  else if (status.isStarting) await startAttempt(store, answering, moduleType);
  else if (status.lastQuizResult) showResultView(store, status.lastQuizResult);
  else await fetchAvailableLanguages(store, quizId);
}
