import { isRefusal } from '../../../core/requests/isRefusal';
import { refusalOf } from '../../../core/requests/refuseNo';
import { hasAnswered } from '../../../core/requests/unlessDone';
import { isTrueOrFalse } from '../../../core/services/textFunctions';
import { ActiveTime } from '../../analytics/ActiveTime';
import { ViewType } from '../quizTypes';
import type { QuestionRecord, ResultRecord } from '../records';
import { type AttemptAddress, getProcessingStatus, saveAnswer, submitAll } from '../requests';
import { isAnswered, isSameChoice } from '../state/questions';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import type { QuizStore } from '../state/quizStore';
import { revealFlags } from '../state/revealFlags';
import { deviceSession } from './deviceSession';
import { tellSaveFailed, tellSubmitFailed } from './failureNotices';
import { nextStep } from './nextStep';

/** A choice that the server does not hold. */
interface Unsent {
  question: QuestionRecord;
  /** It was to be saved; others were only left behind, in a quiz that reveals each answer. */
  isAsked: boolean;
}

const NOT_TAKEN = refusalOf(undefined, 'The server did not take it');

const isJudged = (failure: unknown) => failure === NOT_TAKEN || isRefusal(failure);

export const completes = ({ summaryResult }: ResultRecord, onlyByPassing: boolean | undefined) =>
  !onlyByPassing || isTrueOrFalse(summaryResult?.find((one) => one.isMainScoreRate)?.isPassed);

/**
 * Saving, moving on and handing in. Requests go out one after another, so that a newer choice is never
 * overwritten by an older one, and the quiz is handed in after all of them.
 */
export function createAnswering({ getState, dispatch }: QuizStore) {
  const unsent = new Map<string, Unsent>();
  /** Choices that the server has refused, as the learner has heard: those sent in passing fail unheard. */
  const refused = new Set<string>();
  let lastRequest: Promise<unknown> = Promise.resolve();
  let submission: Promise<void> | null = null;
  let busy = 0;
  let time = new ActiveTime();
  /** Of saves that failed: the next one reports it. */
  let unreportedTime = 0;

  const flags = () => revealFlags(getState().quizBaseState);
  const address = (): AttemptAddress => getState().quizBaseState;

  const takeTime = () => {
    const spent = time.read() + unreportedTime;
    time = new ActiveTime();
    time.resume();
    unreportedTime = 0;
    return spent;
  };

  const inTurn = <Reply>(send: () => Promise<Reply>): Promise<Reply> => {
    const reply = lastRequest.then(send);
    lastRequest = reply.catch(() => undefined);
    return reply;
  };

  /** Several may be busy at once: the spinner ends with the last of them. */
  const whileBusy = async (work: () => Promise<void>) => {
    busy += 1;
    dispatch(questionViewSliceActions.toggleIsSaving(true));
    try {
      await work();
    } finally {
      busy -= 1;
      if (busy === 0) dispatch(questionViewSliceActions.toggleIsSaving(false));
    }
  };

  const send = (question: QuestionRecord, timeSpent: number) => {
    const { questionId } = question;
    const choice = { question, isAsked: true };
    unsent.set(questionId, choice);
    return inTurn(async () => {
      try {
        const saveResponse = await saveAnswer(question, address(), timeSpent);
        if (saveResponse?.isSuccess !== true) throw NOT_TAKEN;
        const newest = unsent.get(questionId) ?? choice;
        // Left behind while it was being saved, it would otherwise be sent once more.
        const isSame = newest === choice || (!newest.isAsked && isSameChoice(newest.question, question));
        if (isSame) unsent.delete(questionId);
        const { isRevealAnswer } = flags();
        const currentQuestion = newest.question;
        dispatch(
          questionViewSliceActions.updateAnswerSaveResponse({
            saveResponse,
            currentQuestion,
            isRevealAnswer,
          }),
        );
      } catch (failure) {
        unreportedTime += timeSpent;
        throw failure;
      }
    });
  };

  /** What the server refuses again, or though it is empty, it will never take: nothing waits for it. */
  const isGivenUp = (failure: unknown, question: QuestionRecord) => {
    if (!isJudged(failure)) return false;
    const choice = JSON.stringify([question.questionId, question.chosenAnswerIdsByLearner]);
    const isRefusedAgain = refused.has(choice);
    refused.add(choice);
    return isRefusedAgain || !isAnswered(question);
  };

  /** What failed before, and when the learner hands in also what was left behind. */
  const sendMissing = async (isAll: boolean) => {
    await lastRequest;
    let refusal: unknown;
    for (const { question, isAsked } of [...unsent.values()]) {
      if (!isAsked && !isAll) continue;
      await send(question, takeTime()).catch((failure) => {
        if (!isJudged(failure)) throw failure;
        // Once time is up, the server need not take it any more; the rest still counts.
        if (!isGivenUp(failure, question) && !getState().questionViewState.isTimeOver) refusal = failure;
      });
    }
    if (refusal) throw refusal;
  };

  const isOpen = () => {
    const { isTimeOver, isSubmitting } = getState().questionViewState;
    return !getState().quizBaseState.isReviewQuestions && !isTimeOver && !isSubmitting;
  };

  /** Moving on saves a choice; where answers are revealed, only the learner's own press does. */
  const leaveQuestion = (isTimed: boolean) => {
    const { selectedQuestion } = getState().questionViewState;
    if (!selectedQuestion || !isOpen()) return;
    dispatch(questionViewSliceActions.updateQuestionsUntilAutoSave(selectedQuestion));
    if (!flags().isRevealType) {
      send(selectedQuestion, isTimed ? takeTime() : 0).catch(() => undefined);
    } else if (isAnswered(selectedQuestion)) {
      unsent.set(selectedQuestion.questionId, { question: selectedQuestion, isAsked: false });
    } else unsent.delete(selectedQuestion.questionId);
  };

  const goToQuestion = (currentQuestionId: string, isTimed = true) => {
    leaveQuestion(isTimed);
    const { isRevealAnswer, isRevealCorrectness } = flags();
    if (getState().questionViewState.isShowExplanation) {
      dispatch(questionViewSliceActions.toggleIsShowExplanation(false));
    }
    dispatch(
      questionViewSliceActions.updateActiveQuestionId({
        currentQuestionId,
        isRevealAnswer,
        isRevealCorrectness,
      }),
    );
  };

  const goTo = (index: number) => {
    const { questions } = getState().questionViewState;
    const question = questions[index] ?? questions[0];
    if (question) goToQuestion(question.questionId);
  };

  /** A hand-in may have arrived though its reply got lost, and a second one is refused then. */
  const submit = async (): Promise<ResultRecord> => {
    try {
      const result = await submitAll(address(), takeTime());
      if (result.isSuccess !== true) throw NOT_TAKEN;
      return result;
    } catch (failure) {
      if (!hasAnswered(failure)) throw failure;
      const { quizBaseState, questionViewState } = getState();
      const { quizId, sessionId, activityId, moduleId = 0 } = quizBaseState;
      const status = await getProcessingStatus(quizId, sessionId, activityId, moduleId).catch(() => null);
      const isUnderWay = status?.isStarting || status?.isProcessing;
      const result = isUnderWay ? null : status?.lastQuizResult;
      const attemptsBefore = questionViewState.submitAllResponse.summaryResult?.length ?? 0;
      const attempts = result?.summaryResult?.length ?? 0;
      // A late answer may still tell of the attempt before.
      if (!result || (attemptsBefore > 0 && attempts <= attemptsBefore)) throw failure;
      return result;
    }
  };

  const handIn = async () => {
    const { questionViewState, quizBaseState } = getState();
    const { isTimeOver, selectedQuestion } = questionViewState;
    if (selectedQuestion && !isTimeOver) {
      dispatch(questionViewSliceActions.updateQuestionsUntilAutoSave(selectedQuestion));
      unsent.set(selectedQuestion.questionId, { question: selectedQuestion, isAsked: true });
    }
    await sendMissing(!isTimeOver);
    const result = await inTurn(submit);
    unsent.clear();
    const isComplete = completes(result, quizBaseState.quizSettings.markCompletionOnPassing);
    dispatch(questionViewSliceActions.updateSubmitAllResponse(result));
    dispatch(quizBaseSliceActions.updateIsMarkAsComplete(isComplete));
    dispatch(questionViewSliceActions.toggleIsShowExplanation(false));
    dispatch(quizBaseSliceActions.updateViewType(ViewType.ResultView));
    await deviceSession.forget(quizBaseState.quizId);
  };

  /** Never twice at once: time may run out while the learner hands in. */
  const onSubmitAllQuiz = (): Promise<void> => {
    submission ??= whileBusy(async () => {
      dispatch(questionViewSliceActions.toggleIsSubmitting(true));
      try {
        await handIn();
      } catch {
        tellSubmitFailed(getState().questionViewState.isTimeOver, onSubmitAllQuiz);
      } finally {
        submission = null;
        dispatch(questionViewSliceActions.toggleIsSubmitting(false));
      }
    });
    return submission;
  };

  const onSaveAnswer = () =>
    whileBusy(async () => {
      const { selectedQuestion, activeQuestion, isLastQuestion } = getState().questionViewState;
      const question = selectedQuestion ?? activeQuestion;
      if (!question) return;
      const { isRevealAnswer, isRevealCorrectness } = flags();
      let isTaken = true;
      try {
        await send(question, takeTime());
      } catch (failure) {
        isTaken = false;
        // A quiz that reveals the right answers is never handed in by saving one.
        if (!isGivenUp(failure, question) || (isLastQuestion && isRevealAnswer)) {
          tellSaveFailed();
          return;
        }
      }
      const { activeQuestionId, activeQuestionIndex } = getState().questionViewState;
      if ((isTaken && isRevealAnswer) || activeQuestionId !== question.questionId) return;
      if (isLastQuestion) await onSubmitAllQuiz();
      else if (!isTaken || !isRevealCorrectness) goTo(activeQuestionIndex + 1);
    });

  return {
    /** A new attempt, or one that is taken up again: the server's answers are the ones that count. */
    begin() {
      unsent.clear();
      refused.clear();
      unreportedTime = 0;
      takeTime();
      dispatch(questionViewSliceActions.toggleIsTimeOver(false));
      dispatch(questionViewSliceActions.toggleIsShowExplanation(false));
      dispatch(quizBaseSliceActions.toggleIsReviewQuestions(false));
    },
    pauseTime: () => time.pause(),
    resumeTime: () => time.resume(),

    goTo,
    /** From the list of questions; the time goes on counting. */
    pick: (questionId: string) => goToQuestion(questionId, false),

    /** `onConfirm`: the quiz may be handed in only once the learner has said so. */
    onPressNext(onConfirm: () => void) {
      const state = getState();
      if (state.questionViewState.isSaving) return;
      const step = nextStep(state);
      if (step === 'move') goTo(state.questionViewState.activeQuestionIndex + 1);
      if (step === 'save') void onSaveAnswer();
      if (step === 'submit') void onSubmitAllQuiz();
      if (step === 'confirm') onConfirm();
      if (step === 'explain') dispatch(questionViewSliceActions.toggleIsShowExplanation(true));
    },

    onSubmitAllQuiz,
    /** What was chosen and not saved by then does not count. */
    onTimeOut() {
      dispatch(questionViewSliceActions.toggleIsTimeOver(true));
      return onSubmitAllQuiz();
    },

    /** Before the quiz is left. Rejects while a choice that was to be saved may still get through. */
    async close() {
      if (getState().quizBaseState.viewType !== ViewType.QuestionsView) return;
      if (!flags().isRevealType) leaveQuestion(true);
      await submission;
      await sendMissing(false);
      const isAnswerLost = [...unsent.values()].some((one) => one.isAsked && isAnswered(one.question));
      if (isAnswerLost) tellSaveFailed();
    },
  };
}

export type Answering = ReturnType<typeof createAnswering>;
