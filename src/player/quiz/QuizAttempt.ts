import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../models/quiz/QuizSettings';
import { observable } from '../../ui/observable';
import { hasPassed } from './QuizParticipantAnswerSummary';
import { type QuizAddress, QuizParticipantApi, type SubmissionResult } from './QuizParticipantApi';
import { QuizUsage } from './QuizUsage';
import { QuizViewMode } from './QuizViewMode';
import type { LoadedQuiz } from './readQuiz';
import type { ResumeRecord } from './resumeRecord';
import { quizSubmissionError, showRemedialModules, withdrawSubmissionError } from './submissionNotices';

export interface CountDownHandle {
  /** Remaining milliseconds. */
  getCurrentTime(): number;
}

export interface LearnerCameraHandle {
  /** `isHeld` keeps it off also when the learner comes back to the app. */
  stopCapturing(isHeld?: boolean): void;
  startCapturing(): void;
}

interface QuizAttemptOptions extends QuizAddress {
  quiz: LoadedQuiz;
  userId: number;
  goBack: () => void;
  /** The server has the answers, or the queue for later. */
  onSubmitted: () => void;
}

const AUTOSAVE_INTERVAL = 10_000;
const SERVER_SAVE_INTERVAL = 30_000;
const MINUTE = 60_000;
/** No time left would read as none known, which gives the whole time again. */
const NEARLY_NOTHING = 1;

/**
 * One attempt at a quiz: the answers as they are given, where they are kept meanwhile, and how they are handed in.
 * Nothing is saved any more once they were.
 */
export class QuizAttempt {
  readonly quizSettings: QuizSettings;
  readonly quizQuestionAnswers: QuizQuestionAnswer[];
  readonly quizResponseToSave: ResumeRecord;
  readonly attemptCount: number;
  readonly multiSelectOptionEnabled: boolean;
  readonly usage: QuizUsage;
  /** Filled by the views that show them. */
  readonly countDownTimerRef: { current: CountDownHandle | null } = { current: null };
  readonly learnerCameraRef: { current: LearnerCameraHandle | null } = { current: null };

  quizViewMode: number;
  /** The question on show, from 0. */
  currentQuestionNumber: number;
  /** The activity counts as completed. */
  isCompleted: boolean;
  isHandedIn: boolean;
  isSubmitting = false;

  private readonly changes = observable(0);
  private isRefused = false;
  private answeringTimeStamp = Date.now();
  private autosave: ReturnType<typeof setTimeout> | undefined;
  private lastRequest: Promise<unknown> = Promise.resolve();

  constructor(private readonly options: QuizAttemptOptions) {
    const { quiz } = options;
    this.quizSettings = quiz.quizSettings;
    this.quizQuestionAnswers = quiz.quizQuestionAnswers;
    this.quizResponseToSave = quiz.quizResponseToSave;
    this.attemptCount = quiz.attemptCount;
    this.multiSelectOptionEnabled = quiz.isMultiSelectEnabledForLearner;
    this.isHandedIn = quiz.viewStatus === QuizViewMode.SUBMITTED;
    this.isCompleted = this.isHandedIn;
    const startsWithPrompt = this.isProctored && quiz.viewStatus === QuizViewMode.NOT_STARTED;
    this.quizViewMode = startsWithPrompt ? QuizViewMode.PROCTORED : quiz.viewStatus;
    this.currentQuestionNumber = this.isHandedIn ? 0 : this.questionToView;
    this.usage = new QuizUsage(this);
  }

  /** Redraws the component that uses it at every change. */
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
  /** Each answer is settled and judged on its own card. */
  get isRevealedByQuestion(): boolean {
    const { shouldRevealExplanationByQuestion, isRevealCorrectnessOfOption } = this.quizSettings;
    return shouldRevealExplanationByQuestion || isRevealCorrectnessOfOption;
  }
  /** The learner answers, or has run out of time without being able to hand in. */
  get isUnderWay(): boolean {
    const { ANSWERING, TIMEUP_NOTIFICATION } = QuizViewMode;
    return !this.isHandedIn && [ANSWERING, TIMEUP_NOTIFICATION].some((mode) => mode === this.quizViewMode);
  }
  /** Where the learner had got to, from 0. */
  get questionToView(): number {
    const last = this.quizQuestionAnswers.length - 1;
    return Math.max(0, Math.min(this.quizResponseToSave.currentQuestionToView - 1, last));
  }
  hasUserPassed() {
    return hasPassed(this.quizQuestionAnswers, this.quizSettings);
  }

  setMode(mode: number) {
    this.usage.credit();
    this.quizViewMode = mode;
    this.changed();
  }
  /** The start request has succeeded. */
  start() {
    this.answeringTimeStamp = Date.now();
    this.usage.restart();
    this.setMode(QuizViewMode.ANSWERING);
    this.saveQuizResponse();
  }

  /** After a save that said so; whether there was anything to complete. */
  complete(): boolean {
    if (!this.usage.isCompleting()) return false;
    this.isCompleted = true;
    this.changed();
    return true;
  }

  changeSelectedAnswer(optionNumber: number, position: number) {
    const question = this.quizQuestionAnswers[position];
    // What was sent must stay what is shown.
    if (!question || this.isSubmitting || this.isHandedIn) return;
    const answers = question.getParticipantAnswers();
    const others = answers.filter((number) => number !== optionNumber);
    const isChosen = others.length < answers.length;
    const takesSeveral = this.multiSelectOptionEnabled && question.doesQuestionHaveMultipleCorrectAnswers();
    const kept = takesSeveral ? others : [];
    const participantAnswers = isChosen ? kept : [...kept, optionNumber];
    question.setParticipantAnswers(participantAnswers);
    this.quizResponseToSave.responseQuestionList[position] = {
      questionNumber: question.getQuestionNo(),
      participantAnswers,
    };
    this.changed();
  }

  onIndexChanged(position: number) {
    this.usage.credit();
    this.currentQuestionNumber = position;
    if (this.isUnderWay) {
      this.quizResponseToSave.currentQuestionToView = position + 1;
      void this.saveParticipantQuestionResponseToLocal();
    }
    this.changed();
  }

  /** Keeps a timed quiz on the device every 10 s and on the server every 30 s. */
  saveQuizResponse() {
    clearTimeout(this.autosave);
    if (this.isTimed && this.isUnderWay) {
      this.autosave = setTimeout(() => this.updateQuizResponse(), AUTOSAVE_INTERVAL);
    }
  }
  private updateQuizResponse() {
    if (Date.now() - this.answeringTimeStamp >= SERVER_SAVE_INTERVAL) {
      void this.saveParticipantQuestionResponse();
    }
    void this.saveParticipantQuestionResponseToLocal();
    this.saveQuizResponse();
  }

  /** On the device; false for those who may not work offline. */
  async saveParticipantQuestionResponseToLocal(): Promise<boolean> {
    if (!this.isUnderWay || this.isSubmitting || this.refuseDuplicates()) return false;
    const { userName, dbPointer } = AppHelper.getAppUser();
    const { quizId } = this.options;
    return OfflineHelper.persistDataForTimedQuizUser(userName, quizId, dbPointer, this.resumeText());
  }

  /**
   * On the server, whether it took them. One request at a time: a late one would undo the next. Only when the app
   * may end at any moment nothing is waited for.
   */
  saveParticipantQuestionResponse({ isLeavingApp = false } = {}): Promise<boolean> {
    const save = async () => {
      if (!this.isUnderWay || this.refuseDuplicates()) return false;
      const timeSpent = this.takeTimeSpent();
      try {
        await QuizParticipantApi.saveQuizResponsesForParticipant(this.responses(timeSpent), {
          isRevealedByQuestion: this.isRevealedByQuestion,
          isLeavingApp,
        });
        return true;
      } catch {
        // The next save carries the same and more.
        return false;
      }
    };
    return isLeavingApp ? save() : this.inTurn(save);
  }

  /** The system may end the app from here on. */
  keepAll() {
    if (!this.isUnderWay || this.isSubmitting) return;
    void this.saveParticipantQuestionResponse({ isLeavingApp: true });
    void this.saveParticipantQuestionResponseToLocal();
  }
  /** Before the quiz is left; false when the answers are nowhere but here. */
  async close(): Promise<boolean> {
    clearTimeout(this.autosave);
    if (!this.isUnderWay) return true;
    const isKept = await this.saveParticipantQuestionResponseToLocal();
    const isSaved = await this.saveParticipantQuestionResponse();
    return isKept || isSaved || this.isHandedIn;
  }

  /** Settles the answer on show; the last one hands in the quiz. */
  async submitQuestion(): Promise<void> {
    const question = this.quizQuestionAnswers[this.currentQuestionNumber];
    if (!question?.isAnswered()) return;
    if (this.getTotalAnsweredCount() === this.quizQuestionAnswers.length - 1) {
      await this.submitParticipantResponses(question);
      return;
    }
    question.participantAnswerSaved = true;
    this.changed();
    await this.saveParticipantQuestionResponse();
  }
  private async submitParticipantResponses(question: QuizQuestionAnswer) {
    if (!this.isAllAnswersAvailable()) {
      showAlert({ title: CurrentLanguage.Language.module.alert.partialSubmissionNotAllowed });
      return;
    }
    await this.handIn(
      () => this.takeTimeSpent(),
      () => {
        // Only now: until the server has it, the learner can send it again.
        question.participantAnswerSaved = true;
        const { ANSWERING, SUBMITTED } = QuizViewMode;
        return this.quizSettings.shouldRevealExplanationByQuestion ? ANSWERING : SUBMITTED;
      },
    );
  }

  /** Hands in all answers, after the learner's yes or when the time is up. */
  async setSubmittedConfirmationStatus() {
    await this.handIn(
      () => Date.now() - this.answeringTimeStamp,
      () => QuizViewMode.SUBMITTED,
    );
  }

  async timeUpNotification() {
    if (this.isHandedIn) return;
    this.quizResponseToSave.TimeLeftToComplete = NEARLY_NOTHING;
    this.setMode(QuizViewMode.TIMEUP_NOTIFICATION);
    await this.setSubmittedConfirmationStatus();
  }

  canViewReport(): boolean {
    const isSettled = this.getTotalAnsweredCount() === this.quizQuestionAnswers.length;
    return this.isHandedIn || !this.isRevealedByQuestion || isSettled;
  }
  /** The result; an attempt that was left before it could be handed in is handed in now. */
  async showReport() {
    if (this.isHandedIn) this.setMode(QuizViewMode.SUBMITTED);
    else await this.setSubmittedConfirmationStatus();
  }

  /** Back through the questions of an attempt that was handed in. */
  review() {
    this.currentQuestionNumber = this.isCompleted ? 0 : this.questionToView;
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
    const keeping = this.saveParticipantQuestionResponseToLocal();
    this.learnerCameraRef.current?.stopCapturing(true);
    clearTimeout(this.autosave);
    this.isSubmitting = true;
    this.changed();
    const isLastAttempt = !this.quizSettings.isReattemptAllowed(this.attemptCount) && !this.hasUserPassed();
    try {
      const result = await this.inTurn(async () => {
        await keeping;
        if (this.isHandedIn) return null;
        const responses = this.responses(readTimeSpent());
        const taken = await QuizParticipantApi.submitQuizResponsesForParticipant(responses, isLastAttempt);
        this.isHandedIn = true;
        return taken;
      });
      if (result) await this.finish(result, modeAfter);
    } catch (failure) {
      this.learnerCameraRef.current?.startCapturing();
      quizSubmissionError(failure as AjaxFailure, this.options.goBack);
    } finally {
      this.isSubmitting = false;
      this.saveQuizResponse();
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

  private inTurn<Result>(send: () => Promise<Result>): Promise<Result> {
    const result = this.lastRequest.then(send);
    this.lastRequest = result.catch(() => undefined);
    return result;
  }

  /** Milliseconds since the last save that took them, no more than the quiz allows. */
  private takeTimeSpent(): number {
    const now = Date.now();
    const elapsed = now - this.answeringTimeStamp;
    this.answeringTimeStamp = now;
    return this.isTimed ? Math.min(elapsed, this.quizSettings.getAllowedDuration() * MINUTE) : elapsed;
  }
  private responses(timeSpent: number) {
    const { quizId, isHostedModule, moduleId, userId } = this.options;
    return {
      quizId,
      isHostedModule,
      moduleId,
      participantUserId: userId,
      questions: this.quizQuestionAnswers,
      timeSpent,
      metaData: this.resumeText(),
    };
  }
  private resumeText(): string {
    const timeLeft = this.countDownTimerRef.current?.getCurrentTime();
    if (timeLeft !== undefined) {
      this.quizResponseToSave.TimeLeftToComplete = Math.max(timeLeft, NEARLY_NOTHING);
    }
    this.quizResponseToSave.savedOn = Date.now();
    return JSON.stringify(this.quizResponseToSave);
  }

  /** Answers are kept by the question's number: a quiz with the same one twice was not loaded properly. */
  private refuseDuplicates(): boolean {
    if (!this.isDuplicateQuestionsAvailable()) return false;
    if (this.isRefused) return true;
    this.isRefused = true;
    showFailure(CurrentLanguage.Language.activity.quiz.duplicateResponsesMessage);
    this.options.goBack();
    return true;
  }
}
