import { AppHelper } from '../../core/AppHelper';
import { passedSince, thisMoment } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { forThisSession } from '../../core/requests/forThisSession';
import { showFailure } from '../../core/showFailure';
import { appState } from '../../platform/appState';
import { isComputer } from '../../platform/isComputer';
import { sayAlreadySubmitted } from '../sayAlreadySubmitted';
import type { QuizAttempt } from './QuizAttempt';
import { type QuizAddress, QuizParticipantApi, type QuizResponses } from './QuizParticipantApi';
import { QuizViewMode } from './QuizViewMode';
import type { LoadedQuiz } from './readQuiz';
import { tellHandedIn } from './submissionNotices';

export interface QuizSavesOptions extends QuizAddress {
  userId: number;
  /** Leaves a quiz that cannot be answered. */
  goBack: () => void;
}

const AUTOSAVE_INTERVAL = 10_000;
const SERVER_SAVE_INTERVAL = 30_000;
const MINUTE = 60_000;
/** A look at the server holds nothing up for longer. */
const PATIENCE = 10_000;
/** The same as the app is left: the system may soon end it. */
const LAST_PATIENCE = 1000;
/** No time left would read as none known, which gives the whole time again. */
const NEARLY_NOTHING = 1;

/** Where the answers of an attempt are kept until they are handed in: on the device and on the server. */
export class QuizSaves {
  /** How often something was answered here, and how much of it the server has taken. */
  answered = 0;
  private taken = 0;
  private isRefused = false;
  private hasEnded = false;
  private isEndTold = false;
  private answeringTimeStamp = thisMoment();
  private autosave: ReturnType<typeof setTimeout> | undefined;
  private lastRequest: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly attempt: QuizAttempt,
    private readonly options: QuizSavesOptions,
  ) {}

  /** With the player that shows the attempt. */
  begin() {
    this.hasEnded = false;
    this.saveQuizResponse();
  }
  /** No late reply to a start or a submission begins them anew: they would undo what is answered next time. */
  end() {
    this.hasEnded = true;
    this.stop();
  }
  /** The attempt has begun. How the server counts it is asked now: later on, it may be another device's next one. */
  restart() {
    this.answeringTimeStamp = thisMoment();
    this.saveQuizResponse();
    if (!this.hasEnded) void this.inTurn(() => this.catchUp());
  }
  stop() {
    clearTimeout(this.autosave);
  }

  /** Keeps a timed quiz on the device every 10 s and on the server every 30 s. */
  saveQuizResponse() {
    this.stop();
    const { isTimed, isUnderWay } = this.attempt;
    if (isTimed && isUnderWay && !this.hasEnded) {
      this.autosave = setTimeout(() => this.updateQuizResponse(), AUTOSAVE_INTERVAL);
    }
  }
  private updateQuizResponse() {
    if (this.timeSpent() >= SERVER_SAVE_INTERVAL) {
      void this.saveParticipantQuestionResponse();
    }
    void this.saveParticipantQuestionResponseToLocal();
    this.saveQuizResponse();
  }

  /** On the device; false for those who may not work offline. */
  async saveParticipantQuestionResponseToLocal(): Promise<boolean> {
    const { isUnderWay, isSubmitting } = this.attempt;
    if (!isUnderWay || isSubmitting || this.refuseDuplicates()) return false;
    const { userName, dbPointer } = AppHelper.getAppUser();
    const { quizId } = this.options;
    return OfflineHelper.persistDataForTimedQuizUser(userName, quizId, dbPointer, this.resumeText());
  }

  /**
   * The quiz may be open in two places. What was answered later in the other one is taken from the server, or what is
   * sent from here would undo it. Null when the server does not say.
   */
  async catchUp(patience = PATIENCE): Promise<LoadedQuiz | null> {
    if (!AppHelper.getOnlineStatus()) return null;
    // What is sent after it meets the same failure, and tells of it.
    const asked = QuizParticipantApi.lookAtQuiz(this.options, { suppressEvents: true }).catch(() => null);
    const pause = new Promise<null>((resolve) => setTimeout(() => resolve(null), patience));
    const started = OfflineHelper.readStartedAttempt(this.options.quizId);
    const newest = await forThisSession(Promise.race([asked, pause]));
    this.attempt.noteStarted(await started);
    if (!newest || this.attempt.isLaterThan(newest)) return null;
    this.attempt.takeOver(newest);
    return newest;
  }

  /** From another device, perhaps: the page may go before the next save, and has no time for a look then. */
  comeBack() {
    void this.inTurn(async () => {
      const { isUnderWay, isSubmitting } = this.attempt;
      // A hand-in that waits for its turn has a look of its own.
      if (!isUnderWay || isSubmitting || this.isEndTold) return;
      const newest = await this.catchUp();
      // The next attempt may have begun there, too.
      const isOver = newest?.viewStatus === QuizViewMode.SUBMITTED || !this.attempt.isUnderWay;
      const { wasHandInTried, isSubmitting: isHandedInNow } = this.attempt;
      if (!isOver || this.hasEnded || wasHandInTried || isHandedInNow) return;
      this.isEndTold = true;
      // Or leaving would say it once more.
      this.taken = this.answered;
      tellHandedIn(this.options.goBack);
    });
  }

  get hasNews() {
    return this.answered > this.taken;
  }
  /** Handed in on another device: what was answered here meanwhile counts no more. */
  private giveUpNews() {
    if (!this.hasNews) return;
    this.taken = this.answered;
    sayAlreadySubmitted();
  }

  /** On the server, whether it has them. Who is short of patience leaves the app, and waits for no other request. */
  saveParticipantQuestionResponse(patience = PATIENCE): Promise<boolean> {
    const isLeavingApp = patience < PATIENCE;
    const save = async () => {
      if (!this.attempt.isUnderWay || this.refuseDuplicates()) return false;
      const asked = thisMoment();
      const newest = patience > 0 ? await this.catchUp(patience) : null;
      const { isUnderWay, isTimed, isRevealedByQuestion } = this.attempt;
      if (!isUnderWay) return false;
      // The device slept meanwhile, and another one may have gone on: who comes back has a new look first.
      if (passedSince(asked) > PATIENCE + 2 * LAST_PATIENCE) return false;
      if (newest?.viewStatus === QuizViewMode.SUBMITTED) {
        // Who is away would miss it, and hears of it with the next save.
        if (appState.current() !== 'background') this.giveUpNews();
        return true;
      }
      // The time that is left has to be known, or a reload would give it back.
      if (!newest && !isTimed && !this.hasNews) return true;
      const { answered } = this;
      try {
        await QuizParticipantApi.saveQuizResponsesForParticipant(this.responses(this.takeTimeSpent()), {
          isRevealedByQuestion,
          isLeavingApp,
        });
        this.taken = answered;
        return true;
      } catch {
        // The next save carries the same and more.
        return false;
      }
    };
    return isLeavingApp ? save() : this.inTurn(save);
  }

  /** The system may end the app from here on. At a computer, a tab that is only hidden has time. */
  keepAll() {
    this.keep(isComputer() ? PATIENCE : LAST_PATIENCE, this.attempt.isTimed);
  }
  /** A browser's page goes at once. One that was hidden has sent the time that is left. */
  keepAtPageEnd() {
    this.keep(0, this.attempt.isTimed && appState.current() !== 'background');
  }
  private keep(patience: number, isTimeDue: boolean) {
    const { isUnderWay, isSubmitting } = this.attempt;
    if (!isUnderWay || isSubmitting) return;
    if (isTimeDue || this.hasNews) void this.saveParticipantQuestionResponse(patience);
    void this.saveParticipantQuestionResponseToLocal();
  }
  /** Before the quiz is left; false when the answers are nowhere but here. */
  async close(): Promise<boolean> {
    this.stop();
    if (!this.attempt.isUnderWay) return true;
    const isKept = await this.saveParticipantQuestionResponseToLocal();
    const isSaved = await this.saveParticipantQuestionResponse();
    return isKept || isSaved || !this.attempt.isUnderWay;
  }

  /** One request at a time: a late save would undo what came after it. */
  inTurn<Result>(send: () => Promise<Result>): Promise<Result> {
    const result = this.lastRequest.then(send);
    this.lastRequest = result.catch(() => undefined);
    return result;
  }

  /** Milliseconds since the last save. */
  timeSpent = () => passedSince(this.answeringTimeStamp);
  /** The same, no more than the quiz allows, and counted from now on. */
  takeTimeSpent(): number {
    const { isTimed, quizSettings } = this.attempt;
    const elapsed = this.timeSpent();
    this.answeringTimeStamp = thisMoment();
    return isTimed ? Math.min(elapsed, quizSettings.getAllowedDuration() * MINUTE) : elapsed;
  }

  responses(timeSpent: number): QuizResponses {
    const { quizId, isHostedModule, moduleId, userId: participantUserId } = this.options;
    const { quizQuestionAnswers: questions } = this.attempt;
    const address = { quizId, isHostedModule, moduleId };
    return { ...address, participantUserId, questions, timeSpent, metaData: this.resumeText() };
  }
  private resumeText(): string {
    const { countDownTimerRef, quizResponseToSave, quizViewMode } = this.attempt;
    const isTimeUp = quizViewMode === QuizViewMode.TIMEUP_NOTIFICATION;
    const timeLeft = isTimeUp ? 0 : countDownTimerRef.current?.getCurrentTime();
    if (timeLeft !== undefined) quizResponseToSave.TimeLeftToComplete = Math.max(timeLeft, NEARLY_NOTHING);
    return JSON.stringify(quizResponseToSave);
  }

  /** Answers are kept by the question's number: a quiz with the same one twice was not loaded properly. */
  private refuseDuplicates(): boolean {
    if (!this.attempt.isDuplicateQuestionsAvailable()) return false;
    if (this.isRefused) return true;
    this.isRefused = true;
    showFailure(CurrentLanguage.Language.activity.quiz.duplicateResponsesMessage);
    this.options.goBack();
    return true;
  }
}
