import { monotonicTime } from '../../../core/dates/measuredTime';
import { createTaskQueue } from '../../../core/lib/createTaskQueue';
import { hasReply, isRefusal, mayHaveArrived } from '../../../core/requests/failures';
import { refusalOf } from '../../../core/requests/throwIfRefused';
import { isTrueOrFalse } from '../../../core/services/textFunctions';
import { logFailure } from '../../../models/logFailure';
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
import { showSaveFailure, showSubmitFailure, withdrawSubmitFailure } from './failureNotices';
import { nextStep } from './nextStep';
import { rememberResult } from './ownResult';

/** A choice that the server does not have yet. */
interface Unsent {
  question: QuestionRecord;
  /** False if the learner only moved on, in a quiz that reveals each answer. */
  isToBeSaved: boolean;
}

const NOT_TAKEN = refusalOf(undefined, 'The server did not take it');
/** The failure of a save that was still waiting for its turn when the learner left or handed in. */
const GIVEN_UP = new Error('Sent later, with all other missing answers');
/** If a save gets no reply for longer than this, the next one would most likely take a minute, too. */
const PATIENCE = 10_000;

const isJudged = (failure: unknown) => failure === NOT_TAKEN || isRefusal(failure);

export const completes = ({ summaryResult }: ResultRecord, onlyByPassing: boolean | undefined) =>
  !onlyByPassing || isTrueOrFalse(summaryResult?.find((one) => one.isMainScoreRate)?.isPassed);

/**
 * Saves answers, moves between questions and hands in the quiz. Requests go out one after another, so that a
 * newer choice is never overwritten by an older one, and the quiz is handed in after all of them.
 */
export function createAnswering({ getState, dispatch }: QuizStore) {
  const unsent = new Map<string, Unsent>();
  /**
   * Refused choices that the learner has been notified of. Choices that are sent while moving on fail
   * silently and are not remembered here.
   */
  const refused = new Set<string>();
  const inTurn = createTaskQueue();
  /** How often `endSaves` was called. */
  let ends = 0;
  /** The failure of the last save that got no reply for a long time. */
  let silence: unknown = null;
  /** The player closes without waiting for the answers. */
  let hasEnded = false;
  let submission: Promise<void> | null = null;
  let busy = 0;
  let time = new ActiveTime();
  /** Time from saves that failed; the next save reports it. */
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

  /** Several requests may be under way; the spinner stays until the last one ends. */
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

  const noteUnsent = (question: QuestionRecord): Unsent => {
    const { questionId } = question;
    const known = unsent.get(questionId);
    // The same choice may be on its way already. Don't send it twice.
    const isKnown = known?.isToBeSaved && isSameChoice(known.question, question);
    const choice = isKnown ? known : { question, isToBeSaved: true };
    // The newest choice is sent last, because the learner resumes at the question that was saved last.
    unsent.delete(questionId);
    unsent.set(questionId, choice);
    return choice;
  };

  const send = (question: QuestionRecord, timeSpent: number) => {
    const { questionId } = question;
    const choice = noteUnsent(question);
    const endsBefore = ends;
    return inTurn(async () => {
      const start = monotonicTime();
      try {
        if (ends > endsBefore) throw GIVEN_UP;
        const saveResponse = await saveAnswer(question, address(), timeSpent);
        if (saveResponse?.isSuccess !== true) throw NOT_TAKEN;
        const newest = unsent.get(questionId) ?? choice;
        // If the learner moved on during the save, `unsent` has the same choice again. Don't send it twice.
        const isSame = newest === choice || (!newest.isToBeSaved && isSameChoice(newest.question, question));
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
        if (mayHaveArrived(failure) && monotonicTime() - start > PATIENCE) silence = failure;
        throw failure;
      }
    });
  };

  /** Whether to stop sending a choice, because the server refuses it again or refuses even an empty one. */
  const isGivenUp = (failure: unknown, question: QuestionRecord) => {
    if (!isJudged(failure)) return false;
    const choice = JSON.stringify([question.questionId, question.chosenAnswerIdsByLearner]);
    const isRefusedAgain = refused.has(choice);
    refused.add(choice);
    return isRefusedAgain || !isAnswered(question);
  };

  const noteOpenChoice = () => {
    const { selectedQuestion } = getState().questionViewState;
    if (!selectedQuestion) return;
    dispatch(questionViewSliceActions.updateQuestionsUntilAutoSave(selectedQuestion));
    noteUnsent(selectedQuestion);
  };

  /**
   * Waits for the save that is under way. Those behind it give up: otherwise, each may take a minute. If nobody
   * is waiting, they are still sent, because the line may return.
   */
  const endSaves = () => {
    if (!hasEnded) ends += 1;
    return inTurn(async () => undefined);
  };

  /** Sends choices whose save failed. With `isAll`, includes those that the learner left without saving. */
  const sendMissing = async (isAll: boolean) => {
    let refusal: unknown;
    for (const { question, isToBeSaved } of [...unsent.values()]) {
      if (!isToBeSaved && !isAll) continue;
      await send(question, takeTime()).catch((failure) => {
        if (!isJudged(failure)) throw failure;
        // Once the time is up, the server may refuse late answers. The others still count, so hand them in.
        if (!isGivenUp(failure, question) && !getState().questionViewState.isTimeOver) refusal = failure;
      });
    }
    if (refusal) throw refusal;
  };

  const isOpen = () => {
    const { isTimeOver, isSubmitting } = getState().questionViewState;
    return !getState().quizBaseState.isReviewQuestions && !isTimeOver && !isSubmitting;
  };

  /** Moving on saves the choice. In a quiz that reveals answers, only the learner's own press does. */
  const leaveQuestion = (isTimed: boolean) => {
    const { selectedQuestion } = getState().questionViewState;
    if (!selectedQuestion || !isOpen()) return;
    dispatch(questionViewSliceActions.updateQuestionsUntilAutoSave(selectedQuestion));
    if (!flags().isRevealType) {
      send(selectedQuestion, isTimed ? takeTime() : 0).catch(() => undefined);
    } else if (isAnswered(selectedQuestion)) {
      unsent.set(selectedQuestion.questionId, { question: selectedQuestion, isToBeSaved: false });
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

  /**
   * Hands in the quiz. If that fails, this hand-in or an earlier one may have arrived and only the reply was
   * lost: then this returns the result that the server has.
   */
  const submit = async (): Promise<ResultRecord> => {
    try {
      const result = await submitAll(address(), takeTime());
      if (result.isSuccess !== true) throw NOT_TAKEN;
      return result;
    } catch (failure) {
      if (!hasReply(failure)) throw failure;
      const { quizBaseState, questionViewState } = getState();
      const { quizId, sessionId, activityId, moduleId = 0 } = quizBaseState;
      const status = await getProcessingStatus(quizId, sessionId, activityId, moduleId).catch(() => null);
      const isUnderWay = status?.isStarting || status?.isProcessing;
      const result = isUnderWay ? null : status?.lastQuizResult;
      const attemptsBefore = questionViewState.submitAllResponse.summaryResult?.length ?? 0;
      const attempts = result?.summaryResult?.length ?? 0;
      // The server's reply may be some seconds old and show the result of the previous attempt.
      if (!result || (attemptsBefore > 0 && attempts <= attemptsBefore)) throw failure;
      return result;
    }
  };

  const handIn = async () => {
    const { questionViewState, quizBaseState } = getState();
    const { isTimeOver } = questionViewState;
    if (!isTimeOver) noteOpenChoice();
    await endSaves();
    await sendMissing(!isTimeOver);
    const result = await inTurn(submit);
    unsent.clear();
    const isComplete = completes(result, quizBaseState.quizSettings.markCompletionOnPassing);
    dispatch(questionViewSliceActions.updateSubmitAllResponse(result));
    dispatch(quizBaseSliceActions.updateIsMarkAsComplete(isComplete));
    dispatch(questionViewSliceActions.toggleIsShowExplanation(false));
    dispatch(quizBaseSliceActions.updateViewType(ViewType.ResultView));
    rememberResult(quizBaseState, result);
    await deviceSession.forget(quizBaseState);
  };

  /** Never runs twice at once: the time may run out while the learner hands in. */
  const onSubmitAllQuiz = (): Promise<void> => {
    submission ??= whileBusy(async () => {
      // The time may run out while the last failure is still on screen.
      withdrawSubmitFailure();
      dispatch(questionViewSliceActions.toggleIsSubmitting(true));
      try {
        await handIn();
      } catch (failure) {
        logFailure('Themed quiz submission', failure);
        showSubmitFailure(getState().questionViewState.isTimeOver, onSubmitAllQuiz);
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
        if (failure === GIVEN_UP) return;
        isTaken = false;
        // If the quiz reveals the right answers, saving the last one does not hand it in.
        if (!isGivenUp(failure, question) || (isLastQuestion && isRevealAnswer)) {
          logFailure('Themed quiz answer', failure);
          showSaveFailure();
          return;
        }
      }
      const { activeQuestionId, activeQuestionIndex } = getState().questionViewState;
      if ((isTaken && isRevealAnswer) || activeQuestionId !== question.questionId) return;
      if (isLastQuestion) await onSubmitAllQuiz();
      else if (!isTaken || !isRevealCorrectness) goTo(activeQuestionIndex + 1);
    });

  return {
    /** Called when an attempt starts or resumes. From then on, the answers on the server count. */
    begin() {
      unsent.clear();
      refused.clear();
      unreportedTime = 0;
      hasEnded = false;
      takeTime();
      dispatch(questionViewSliceActions.toggleIsTimeOver(false));
      dispatch(questionViewSliceActions.toggleIsShowExplanation(false));
      dispatch(quizBaseSliceActions.toggleIsReviewQuestions(false));
    },
    pauseTime: () => time.pause(),
    resumeTime: () => time.resume(),

    goTo,
    /** Opens a question from the list. The time spent so far is reported with a later save. */
    pick: (questionId: string) => goToQuestion(questionId, false),

    /** `onConfirm` asks the learner before the quiz is handed in. */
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
    /** Called when the time is up. A choice that was not saved by then does not count. */
    onTimeOut() {
      dispatch(questionViewSliceActions.toggleIsTimeOver(true));
      return onSubmitAllQuiz();
    },

    /** Called before `close` if the player closes without waiting for it. */
    end() {
      hasEnded = true;
    },
    /** Called before the quiz is left. Rejects if a choice could not be saved, but another try may work. */
    async close() {
      if (getState().quizBaseState.viewType !== ViewType.QuestionsView) return;
      if (!flags().isRevealType && isOpen()) noteOpenChoice();
      silence = null;
      await submission;
      await endSaves();
      if (silence && !hasEnded && [...unsent.values()].some((one) => one.isToBeSaved)) throw silence;
      await sendMissing(false).catch((failure) => {
        // A phone that has changed networks may lose the first request, and a busy server may fail once.
        if (isJudged(failure) || (silence && !hasEnded)) throw failure;
        return sendMissing(false);
      });
      const isAnswerLost = [...unsent.values()].some((one) => one.isToBeSaved && isAnswered(one.question));
      if (isAnswerLost) showSaveFailure();
    },
  };
}

export type Answering = ReturnType<typeof createAnswering>;
