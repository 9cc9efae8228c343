import { monotonicTime } from '../../../core/dates/measuredTime';
import { hasReply, isRefusal } from '../../../core/requests/failures';
import { refusalOf } from '../../../core/requests/throwIfRefused';
import { isTrueOrFalse } from '../../../core/services/textFunctions';
import { logFailure } from '../../../models/logFailure';
import { ActiveTime } from '../../analytics/ActiveTime';
import { ViewType } from '../quizTypes';
import type { QuestionRecord, ResultRecord } from '../records';
import { type AttemptAddress, getProcessingStatus, saveAnswer, submitAll } from '../requests';
import { isSameChoice } from '../state/questions';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import type { QuizStore } from '../state/quizStore';
import { revealFlags } from '../state/revealFlags';
import { deviceSession } from './deviceSession';
import { showSaveFailure, showSubmitFailure, withdrawSubmitFailure } from './failureNotices';
import { nextStep } from './nextStep';
import { rememberResult } from './ownResult';

/**
 * What has become of a choice:
 * - `new`: it differs from the one that was last sent for its question.
 * - `sent`: it is on its way, or could not be saved.
 * - `refused`: the server refuses it, and the learner has been notified.
 * - `taken`: the server has it.
 */
type Fate = 'new' | 'sent' | 'refused' | 'taken';

interface SentChoice {
  question: QuestionRecord;
  fate: Fate;
}

const NOT_TAKEN = refusalOf(undefined, 'The server did not take it');
/** If a save fails after this long, the next one would most likely take a minute, too. */
const PATIENCE = 10_000;

const isJudged = (failure: unknown) => failure === NOT_TAKEN || isRefusal(failure);

export const completes = ({ summaryResult }: ResultRecord, onlyByPassing: boolean | undefined) =>
  !onlyByPassing || isTrueOrFalse(summaryResult?.find((one) => one.isMainScoreRate)?.isPassed);

/**
 * Saves answers, moves between questions and hands in the quiz. The store has the newest choice of each question,
 * `lastSent` has the one that was last sent, and `send` sends the difference.
 */
export function createAnswering({ getState, dispatch }: QuizStore) {
  /** By the question's id. Empty unless an attempt is under way: results and reviews have nothing to save. */
  const lastSent = new Map<string, SentChoice>();
  /** The save under way. Resolves with its failure, if there is one. */
  let saving: Promise<unknown> | null = null;
  /** The failure of the last save if it came only after a long silence. */
  let silence: unknown = null;
  /** How often `send` was called. Only the latest call continues. */
  let calls = 0;
  let submission: Promise<void> | null = null;
  const time = new ActiveTime();
  let reportedTime = 0;

  const flags = () => revealFlags(getState().quizBaseState);
  const address = (): AttemptAddress => getState().quizBaseState;
  const unreportedTime = () => time.read() - reportedTime;

  /** The spinner stays until the last request ends: the quiz may be handed in during a save. */
  const whileBusy = async (work: () => Promise<void>) => {
    dispatch(questionViewSliceActions.toggleIsSaving(true));
    try {
      await work();
    } finally {
      if (!submission) dispatch(questionViewSliceActions.toggleIsSaving(false));
    }
  };

  const fateOf = (question: QuestionRecord): Fate => {
    const last = lastSent.get(question.questionId);
    if (!last) return 'taken';
    return isSameChoice(last.question, question) ? last.fate : 'new';
  };

  const questionsThatAre = (...fates: Fate[]) => {
    const { questions, activeQuestionId } = getState().questionViewState;
    const found = questions.filter((one) => fates.includes(fateOf(one)));
    const isOpen = ({ questionId }: QuestionRecord) => questionId === activeQuestionId;
    // The learner resumes at the question that was saved last.
    return [...found.filter((one) => !isOpen(one)), ...found.filter(isOpen)];
  };

  /** In a quiz that reveals answers, choices that were not submitted are sent only if the learner hands in the quiz. */
  const missingQuestions = (isHandedIn = false) =>
    flags().isRevealType && !isHandedIn
      ? questionsThatAre('sent', 'refused')
      : questionsThatAre('new', 'sent', 'refused');

  /** Writes the open choice into the store's questions. Once the time is up, it no longer counts. */
  const keepOpenChoice = () => {
    const { selectedQuestion, isTimeOver } = getState().questionViewState;
    if (!selectedQuestion || isTimeOver) return;
    dispatch(questionViewSliceActions.updateQuestionsUntilAutoSave(selectedQuestion));
  };

  /** Resolves with the failure, if there is one. */
  const save = async (question: QuestionRecord, timeSpent: number): Promise<unknown> => {
    const { questionId } = question;
    const start = monotonicTime();
    silence = null;
    if (fateOf(question) === 'new') lastSent.set(questionId, { question, fate: 'sent' });
    try {
      const saveResponse = await saveAnswer(question, address(), timeSpent);
      if (saveResponse?.isSuccess !== true) throw NOT_TAKEN;
      lastSent.set(questionId, { question, fate: 'taken' });
      reportedTime += timeSpent;
      // The learner may have changed the choice since.
      const newest = getState().questionViewState.questions.find((one) => one.questionId === questionId);
      const currentQuestion = newest ?? question;
      const { isRevealAnswer } = flags();
      dispatch(
        questionViewSliceActions.updateAnswerSaveResponse({ saveResponse, currentQuestion, isRevealAnswer }),
      );
    } catch (failure) {
      lastSent.set(questionId, { question, fate: fateOf(question) });
      if (!isJudged(failure) && monotonicTime() - start > PATIENCE) silence = failure;
      return failure;
    } finally {
      saving = null;
    }
  };

  /**
   * Waits for the save under way, then saves the questions that `choose` returns, one after another. A later call takes
   * over: this one then ends after its current save, and resolves with false if that leaves any questions. `choose` and
   * `onFailure` may throw to stop it.
   */
  const send = async (
    choose: () => QuestionRecord[],
    onFailure: (failure: unknown, question: QuestionRecord) => void,
    isTimed = true,
  ): Promise<boolean> => {
    calls += 1;
    const call = calls;
    if (saving) await saving;
    for (const question of choose()) {
      if (call !== calls) return false;
      saving = save(question, isTimed ? unreportedTime() : 0);
      const failure = await saving;
      if (failure) onFailure(failure, question);
    }
    return true;
  };

  /** Whether a failure holds the learner up. A refusal does so only once for each choice. */
  const holdsUp = (failure: unknown, question: QuestionRecord) => {
    if (!isJudged(failure)) return true;
    const isKnown = fateOf(question) === 'refused';
    lastSent.set(question.questionId, { question, fate: 'refused' });
    return !isKnown;
  };

  /** Rejects if a failure holds the learner up. After a refusal, and while `isPatient`, the others are still tried. */
  const sendMissing = async (choose: () => QuestionRecord[], isPatient = () => false) => {
    const failures: unknown[] = [];
    const isDone = await send(choose, (failure, question) => {
      if (!isJudged(failure) && !isPatient()) throw failure;
      // Once the time is up, the server may refuse late answers. The others still count, so hand them in.
      const isTooLate = isJudged(failure) && getState().questionViewState.isTimeOver;
      if (holdsUp(failure, question) && !isTooLate) failures.push(failure);
    });
    if (failures.length > 0) throw failures[0];
    return isDone;
  };

  /** Moving on saves the choice. In a quiz that reveals answers, only the learner's own press does. */
  const leaveQuestion = (isTimed: boolean) => {
    const { selectedQuestion } = getState().questionViewState;
    keepOpenChoice();
    if (flags().isRevealType || submission) return;
    // If "Next" or a hand-in could not save the open choice, try it again.
    const isToBeSent = (question: QuestionRecord) =>
      fateOf(question) === 'new' || question.questionId === selectedQuestion?.questionId;
    const ignore = () => undefined;
    void send(() => missingQuestions().filter(isToBeSent), ignore, isTimed);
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
      const result = await submitAll(address(), unreportedTime());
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
    keepOpenChoice();
    await sendMissing(() => missingQuestions(!questionViewState.isTimeOver));
    const result = await submit();
    lastSent.clear();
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
      keepOpenChoice();
      const { activeQuestion: question, isLastQuestion } = getState().questionViewState;
      if (!question) return;
      const { isRevealAnswer, isRevealCorrectness, isRevealType } = flags();
      let failure: unknown;
      const isDone = await send(
        // The reply reveals the answer, even if the server has had this choice since an earlier visit.
        () => (isRevealType || fateOf(question) !== 'taken' ? [question] : []),
        (reason) => {
          failure = reason;
        },
      );
      if (!isDone) return;
      // If the quiz reveals the right answers, saving the last one does not hand it in.
      if (failure && (holdsUp(failure, question) || (isLastQuestion && isRevealAnswer))) {
        logFailure('Themed quiz answer', failure);
        showSaveFailure();
        return;
      }
      const { activeQuestionId, activeQuestionIndex } = getState().questionViewState;
      if ((!failure && isRevealAnswer) || activeQuestionId !== question.questionId) return;
      if (isLastQuestion) await onSubmitAllQuiz();
      else if (failure || !isRevealCorrectness) goTo(activeQuestionIndex + 1);
    });

  return {
    /** Called when an attempt starts or resumes. From then on, the answers on the server count. */
    begin(questions: QuestionRecord[]) {
      lastSent.clear();
      for (const question of questions) lastSent.set(question.questionId, { question, fate: 'taken' });
      time.resume();
      reportedTime = time.read();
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

    /**
     * Called before the quiz is left. Rejects if a choice could not be saved, but another try may work. Once nobody is
     * waiting any more, a silent line no longer stops it, because the line may return.
     */
    async close(isAwaited: { readonly current: boolean } = { current: true }) {
      const start = monotonicTime();
      const isPatient = () => !isAwaited.current || monotonicTime() - start < PATIENCE;
      const choose = () => {
        const missing = missingQuestions();
        if (silence && isAwaited.current && missing.length > 0) throw silence;
        return missing;
      };
      // The line may have returned since an earlier save.
      silence = null;
      keepOpenChoice();
      for (const isLastTry of [false, true]) {
        // Nobody may take over from a hand-in: it would leave answers out.
        while (submission) await submission;
        try {
          if (await sendMissing(choose, isPatient)) break;
        } catch (failure) {
          // A phone that has changed networks may lose the first request, and a busy server may fail once.
          if (isLastTry || isJudged(failure) || !isPatient()) throw failure;
        }
      }
      // The time may have run out in the meantime.
      await submission;
      if (missingQuestions().length > 0) showSaveFailure();
    },
  };
}

export type Answering = ReturnType<typeof createAnswering>;
