import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showAlert } from '../../core/notices';
import { countOf, type StartedAttempt } from '../../core/offline/startedAttempts';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { isRefusal } from '../../core/requests/failures';
import { isRefusedReply, refusalOf } from '../../core/requests/throwIfRefused';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../models/quiz/QuizSettings';
import { deviceInfo } from '../../platform/device';
import { observable } from '../../ui/observable';
import { QUIZ_ERROR_CODES } from './QUIZ_ERROR_CODES';
import { hasPassed } from './QuizParticipantAnswerSummary';
import { QuizParticipantApi, type SubmissionResult } from './QuizParticipantApi';
import { QuizSaves, type QuizSavesOptions } from './QuizSaves';
import { QuizUsage } from './QuizUsage';
import { QuizViewMode } from './QuizViewMode';
import type { LoadedQuiz } from './readQuiz';
import { answeredOn, nextStamp, type ResumeRecord } from './resumeRecord';
import { quizSubmissionError, showRemedialModules, withdrawSubmissionError } from './submissionNotices';

export interface CountDownHandle {
  /** Remaining milliseconds. */
  getCurrentTime(): number;
}

export interface LearnerCameraHandle {
  /** `isHeld` keeps the camera off, even when the learner comes back to the app. */
  stopCapturing(isHeld?: boolean): void;
  startCapturing(): void;
}

interface QuizAttemptOptions extends QuizSavesOptions {
  quiz: LoadedQuiz;
  /** The module still shows this activity as not completed. */
  isToComplete?: boolean;
  /** Called once the answers have reached the server or the offline queue. */
  onSubmitted: () => void;
}

/** One attempt at a quiz: collects the learner's answers and hands them in once. */
export class QuizAttempt {
  readonly quizSettings: QuizSettings;
  readonly quizQuestionAnswers: QuizQuestionAnswer[];
  readonly quizResponseToSave: ResumeRecord;
  readonly attemptCount: number;
  readonly multiSelectOptionEnabled: boolean;
  readonly usage: QuizUsage;
  readonly saves: QuizSaves;
  /** Set by the views that show the timer and the camera. */
  readonly countDownTimerRef: { current: CountDownHandle | null } = { current: null };
  readonly learnerCameraRef: { current: LearnerCameraHandle | null } = { current: null };

  quizViewMode: number;
  /** The question on show, from 0. */
  currentQuestionNumber: number;
  /** The activity counts as completed. */
  isCompleted: boolean;
  isHandedIn: boolean;
  /**
   * A hand-in was sent. Even if it failed, the server may have the answers: only its reply may have been
   * lost.
   */
  wasHandInTried = false;
  /** The hand-in seemed to fail, but the server shows the attempt as handed in. */
  hasArrived = false;
  /** `saves.answered` at the last hand-in that may have reached the server. It lacks all later answers. */
  private answeredAtTry = 0;
  /** The server knows that the activity is completed. */
  isCompletionKnown: boolean;

  private readonly changes = observable(0);
  private submissions = 0;
  /** Another device has handed in this attempt, and the next one has begun. */
  private isOutdated = false;

  constructor(private readonly options: QuizAttemptOptions) {
    const { quiz } = options;
    this.quizSettings = quiz.quizSettings;
    this.quizQuestionAnswers = quiz.quizQuestionAnswers;
    this.quizResponseToSave = quiz.quizResponseToSave;
    this.attemptCount = quiz.attemptCount;
    this.multiSelectOptionEnabled = quiz.isMultiSelectEnabledForLearner;
    this.isHandedIn = quiz.viewStatus === QuizViewMode.SUBMITTED;
    this.isCompleted = this.isHandedIn;
    this.isCompletionKnown = this.isHandedIn && !options.isToComplete;
    const startsWithPrompt = this.isProctored && quiz.viewStatus === QuizViewMode.NOT_STARTED;
    this.quizViewMode = startsWithPrompt ? QuizViewMode.PROCTORED : quiz.viewStatus;
    this.currentQuestionNumber = this.isHandedIn ? 0 : this.questionToView;
    this.usage = new QuizUsage(this);
    this.saves = new QuizSaves(this, options);
    if (quiz.isFromDevice) this.saves.answered++;
  }

  /** A hook that re-renders the component at every change of the attempt. */
  use = () => this.changes.use();
  private changed() {
    this.changes.set(this.changes.get() + 1);
  }

  get isProctored(): boolean {
    return (
      ApplicationSettingsHelper.isProctoredAssessmentEnabled && this.quizSettings.isProctoredQuizEnabled()
    );
  }
  get isTimed(): boolean {
    return this.quizSettings.getAllowedDuration() > 0;
  }
  get isRevealedByQuestion(): boolean {
    return this.quizSettings.isRevealedByQuestion();
  }
  get isSubmitting(): boolean {
    return this.submissions > 0;
  }
  /** The learner is answering, or the time is up and the answers are not handed in yet. */
  get isUnderWay(): boolean {
    const { ANSWERING, TIMEUP_NOTIFICATION } = QuizViewMode;
    return (
      !this.isHandedIn &&
      !this.isOutdated &&
      [ANSWERING, TIMEUP_NOTIFICATION].some((mode) => mode === this.quizViewMode)
    );
  }
  /** Position of the question where the learner left off, from 0. */
  get questionToView(): number {
    const last = this.quizQuestionAnswers.length - 1;
    // Records of other apps may lack the question.
    return Math.max(0, Math.min((this.quizResponseToSave.currentQuestionToView || 1) - 1, last));
  }
  hasUserPassed() {
    return hasPassed(this.quizQuestionAnswers, this.quizSettings);
  }

  setMode(mode: number) {
    this.usage.credit();
    this.quizViewMode = mode;
    this.changed();
  }
  /** Called once the start request has succeeded. */
  start() {
    this.stamp();
    this.usage.restart();
    this.setMode(QuizViewMode.ANSWERING);
    this.saves.restart();
  }

  /** Called when the learner leaves. If the hand-in arrived although its reply was lost, the quiz is done. */
  settle() {
    if (!this.hasArrived || this.isHandedIn) return;
    this.isHandedIn = true;
    this.setMode(QuizViewMode.SUBMITTED);
  }
  /** Called after the usage was saved, which may also complete the activity. Returns whether it did. */
  complete(): boolean {
    if (!this.usage.isCompleting()) return false;
    this.isCompleted = true;
    this.isCompletionKnown = true;
    this.changed();
    return true;
  }

  private stamp(): number {
    const stamp = nextStamp(this.quizResponseToSave);
    this.quizResponseToSave.savedOn = stamp;
    return stamp;
  }
  private recordAnswer(position: number, stamp: number) {
    const question = this.quizQuestionAnswers[position];
    this.quizResponseToSave.responseQuestionList[position] = {
      questionNumber: question.getQuestionNo(),
      participantAnswers: question.getParticipantAnswers(),
      answeredOn: stamp,
    };
  }

  /** Takes over the server's attempt count, which is known once a queued start has reached the server. */
  setStartedAttempt(started: StartedAttempt | undefined) {
    this.quizResponseToSave.attemptCount = countOf(this.quizResponseToSave, started);
  }
  /** Whether the server's reply is some seconds old and still shows the attempt before this one. */
  isLaterThan({ viewStatus, attemptCount: theirCount }: LoadedQuiz): boolean {
    const { attemptCount, countBefore = 0 } = this.quizResponseToSave;
    if (attemptCount !== undefined) return theirCount < attemptCount;
    const isEarlierEnd = viewStatus === QuizViewMode.SUBMITTED && countBefore > 0 && !this.wasHandInTried;
    return isEarlierEnd || theirCount < countBefore;
  }
  /** Takes over what other devices have sent to the server: later answers, a hand-in or the next attempt. */
  takeOver(newest: LoadedQuiz) {
    const { viewStatus, quizQuestionAnswers: others, quizResponseToSave: theirs } = newest;
    const own = this.quizResponseToSave;
    const isHandedIn = viewStatus === QuizViewMode.SUBMITTED;
    this.hasArrived ||= isHandedIn && this.wasHandInTried;
    own.attemptCount ??= theirs.attemptCount;
    const { attemptCount = newest.attemptCount } = own;
    // A higher count can also mean that this attempt is handed in: some servers raise it only then.
    this.isOutdated = !isHandedIn && newest.attemptCount > attemptCount;
    if (newest.attemptCount !== attemptCount) return;
    this.quizQuestionAnswers.forEach((question, position) => {
      const questionNo = question.getQuestionNo();
      const other = others.find((one) => one.getQuestionNo() === questionNo);
      const [here, there] = [own, theirs].map((record) => answeredOn(record, questionNo));
      const isLater = there > here || (here === 0 && other?.isAnswered());
      // If another device has made its answer final, that one counts: the learner has already seen the
      // explanation.
      const isSettled = this.isRevealedByQuestion && other?.isAnswerSaved();
      if (!other || !(isLater || isSettled)) return;
      question.setParticipantAnswers([...other.getParticipantAnswers()]);
      question.participantAnswerSaved = other.isAnswerSaved();
      this.recordAnswer(position, there);
    });
    if ((theirs.savedOn ?? 0) > (own.savedOn ?? 0)) {
      own.savedOn = theirs.savedOn;
      own.currentQuestionToView = theirs.currentQuestionToView;
    }
    this.changed();
  }

  changeSelectedAnswer(optionNumber: number, position: number) {
    const question = this.quizQuestionAnswers[position];
    // Once answers are being sent, those on show must not change.
    if (!question || this.isSubmitting || this.isHandedIn) return;
    const answers = question.getParticipantAnswers();
    const others = answers.filter((number) => number !== optionNumber);
    const isChosen = others.length < answers.length;
    const takesSeveral = this.multiSelectOptionEnabled && question.doesQuestionHaveMultipleCorrectAnswers();
    const kept = takesSeveral ? others : [];
    const participantAnswers = isChosen ? kept : [...kept, optionNumber];
    question.setParticipantAnswers(participantAnswers);
    this.recordAnswer(position, this.stamp());
    // Get the answers of other devices now: a browser that closes the page would leave no time for it, and the
    // last save would overwrite them.
    if (deviceInfo.isBrowser && !this.saves.hasUnsavedAnswers) this.saves.comeBack();
    this.saves.answered++;
    this.changed();
  }

  onIndexChanged(position: number) {
    this.usage.credit();
    this.currentQuestionNumber = position;
    if (this.isUnderWay) {
      if (this.quizResponseToSave.currentQuestionToView !== position + 1) this.stamp();
      this.quizResponseToSave.currentQuestionToView = position + 1;
      void this.saves.saveParticipantQuestionResponseToLocal();
    }
    this.changed();
  }

  /** Makes the answer on show final; the last one hands in the quiz. */
  async submitQuestion(): Promise<void> {
    const question = this.quizQuestionAnswers[this.currentQuestionNumber];
    if (!question?.isAnswered()) return;
    if (this.getTotalAnsweredCount() === this.quizQuestionAnswers.length - 1) {
      await this.submitParticipantResponses(question);
      return;
    }
    question.participantAnswerSaved = true;
    this.recordAnswer(this.currentQuestionNumber, this.stamp());
    this.saves.answered++;
    this.changed();
    void this.saves.saveParticipantQuestionResponseToLocal();
    await this.saves.saveParticipantQuestionResponse();
  }
  private async submitParticipantResponses(question: QuizQuestionAnswer) {
    if (!this.isAllAnswersAvailable()) {
      showAlert({ title: CurrentLanguage.Language.module.alert.partialSubmissionNotAllowed });
      return;
    }
    await this.handIn(
      () => this.saves.takeTimeSpent(),
      () => {
        // Make the answer final only now: if the hand-in had failed, the learner would have to send the
        // answer again.
        question.participantAnswerSaved = true;
        const { ANSWERING, SUBMITTED } = QuizViewMode;
        return this.quizSettings.shouldRevealExplanationByQuestion ? ANSWERING : SUBMITTED;
      },
    );
  }

  /** Hands in all answers, after the learner's yes or when the time is up. */
  async setSubmittedConfirmationStatus() {
    await this.handIn(this.saves.timeSpent, () => QuizViewMode.SUBMITTED);
  }

  async timeUpNotification() {
    if (this.isHandedIn) return;
    this.setMode(QuizViewMode.TIMEUP_NOTIFICATION);
    await this.setSubmittedConfirmationStatus();
  }

  canViewReport(): boolean {
    const isSettled = this.getTotalAnsweredCount() === this.quizQuestionAnswers.length;
    return this.isHandedIn || !this.isRevealedByQuestion || isSettled;
  }
  /** Shows the result. An attempt that is not handed in yet is handed in first. */
  async showReport() {
    if (this.isHandedIn) this.setMode(QuizViewMode.SUBMITTED);
    else await this.setSubmittedConfirmationStatus();
  }

  /**
   * Lets the learner go through the questions of an attempt that was handed in. It begins with the first one,
   * as some quizzes only lead forward.
   */
  review() {
    this.currentQuestionNumber = 0;
    this.setMode(QuizViewMode.VIEWING);
  }

  isAllAnswersAvailable(): boolean {
    const isTimeUp = this.isTimed && this.countDownTimerRef.current?.getCurrentTime() === 0;
    return (
      this.quizSettings.allowPartialSubmission ||
      isTimeUp ||
      this.quizQuestionAnswers.every((question) => question.isAnswered())
    );
  }
  getTotalAnsweredCount(): number {
    return this.quizQuestionAnswers.filter((question) => question.isAnswered() && question.isAnswerSaved())
      .length;
  }
  isDuplicateQuestionsAvailable(): boolean {
    const numbers = this.quizQuestionAnswers.map((question) => question.getQuestionNo());
    return new Set(numbers).size < numbers.length;
  }

  private async handIn(readTimeSpent: () => number, modeAfter: () => number) {
    const keeping = this.saves.saveParticipantQuestionResponseToLocal();
    this.learnerCameraRef.current?.stopCapturing(true);
    this.saves.stop();
    this.submissions++;
    this.changed();
    const wasTried = this.wasHandInTried;
    const isReattemptAllowed = this.quizSettings.isReattemptAllowed(this.attemptCount);
    const catchUp = this.saves.catchUpInTurn();
    try {
      const result = await this.saves.inTurn(async () => {
        await keeping;
        if (this.isHandedIn) return null;
        const newest = await catchUp();
        const { attemptCount = Number.POSITIVE_INFINITY } = this.quizResponseToSave;
        // A higher count means that another device has handed in this attempt. Some servers would accept a
        // second hand-in and overwrite those answers.
        const isCountedElsewhere = !this.hasArrived && (newest?.attemptCount ?? 0) > attemptCount;
        if (this.isOutdated || isCountedElsewhere) {
          const reply = { errorCode: QUIZ_ERROR_CODES.EXHAUSTED_ATTEMPTS };
          throw refusalOf(reply, 'Another device has handed in this attempt');
        }
        const isLastAttempt = !isReattemptAllowed && !this.hasUserPassed();
        const responses = this.saves.responses(readTimeSpent());
        const { answered } = this.saves;
        const haveAllArrived = this.hasArrived && answered === this.answeredAtTry;
        this.wasHandInTried = true;
        const taken = await QuizParticipantApi.submitQuizResponsesForParticipant(
          responses,
          isLastAttempt,
          haveAllArrived,
        ).catch((failure: AjaxFailure) => {
          const isRefused = isRefusal(failure) || isRefusedReply(parseJson(failure.responseText));
          if (!isRefused && !this.hasArrived) this.answeredAtTry = answered;
          throw failure;
        });
        this.isHandedIn = true;
        return taken;
      });
      if (result) await this.finish(result, modeAfter);
    } catch (failure) {
      logFailure('Quiz submission', failure);
      this.learnerCameraRef.current?.startCapturing();
      quizSubmissionError(failure as AjaxFailure, isReattemptAllowed || wasTried, this.options.goBack);
    } finally {
      this.submissions--;
      this.saves.saveQuizResponse();
      this.changed();
    }
  }
  private async finish({ assignedRemedialModules }: SubmissionResult, modeAfter: () => number) {
    const { quizId, onSubmitted } = this.options;
    await QuizParticipantApi.fetchOrStoreProctoredResults(quizId, this.isProctored).catch(() => undefined);
    withdrawSubmissionError();
    const isStillAnswering = this.quizViewMode === QuizViewMode.ANSWERING;
    const mode = modeAfter();
    this.setMode(isStillAnswering ? mode : QuizViewMode.SUBMITTED);
    showRemedialModules(assignedRemedialModules, this.isRevealedByQuestion);
    onSubmitted();
  }
}
