import { AppHelper } from '../../core/AppHelper';
import { type Moment, passedSince, thisMoment } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { createTaskQueue } from '../../core/lib/createTaskQueue';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { hasReply } from '../../core/requests/failures';
import { forThisSession } from '../../core/requests/forThisSession';
import { isSamePerson } from '../../core/session/session';
import { showFailure } from '../../core/showFailure';
import { appState } from '../../platform/appState';
import { isComputer } from '../../platform/isComputer';
import { showAlreadySubmitted } from '../showAlreadySubmitted';
import type { QuizAttempt } from './QuizAttempt';
import { type QuizAddress, QuizParticipantApi, type QuizResponses } from './QuizParticipantApi';
import { QuizViewMode } from './QuizViewMode';
import type { LoadedQuiz } from './readQuiz';
import { showSubmittedElsewhere } from './submissionNotices';

export interface QuizSavesOptions extends QuizAddress {
  userId: number;
  /** Leaves a quiz that cannot be answered. */
  goBack: () => void;
}

const AUTOSAVE_INTERVAL = 10_000;
const SERVER_SAVE_INTERVAL = 30_000;
const MINUTE = 60_000;
/** How long a save waits for the server's newest state of the quiz, in milliseconds. */
const PATIENCE = 10_000;
/**
 * How long a save waits for the quiz's newest state when the learner leaves the app, which the system may
 * soon end.
 */
const LAST_PATIENCE = 1000;
/**
 * Stored as the time left when the time is up: 0 would count as unknown and give the learner the whole time
 * again.
 */
const NEARLY_NOTHING = 1;

/** Saves the answers of an attempt on the device and on the server until they are handed in. */
export class QuizSaves {
  /** How often the learner has answered here, and how often at the time of the last successful save. */
  answered = 0;
  private answeredAtSave = 0;
  private isRefused = false;
  private hasEnded = false;
  private isEndTold = false;
  private answeringTimeStamp = thisMoment();
  private readonly learner = AppHelper.getAppUser();
  private autosave: ReturnType<typeof setTimeout> | undefined;
  /** Numbers the saves that wait for their turn: only the last of them is sent. */
  private lastInTurn = 0;
  /** The last save waited longer than `PATIENCE`, and no reply came. */
  private wasLineSilent = false;
  /** The last state of the quiz that the server has shown, until a save or a hand-in follows. */
  private lastRead: { newest: LoadedQuiz; asked: Moment } | null = null;

  constructor(
    private readonly attempt: QuizAttempt,
    private readonly options: QuizSavesOptions,
  ) {}

  /** Called when the player opens. */
  begin() {
    this.hasEnded = false;
    this.saveQuizResponse();
  }
  /**
   * Called when the player closes. Late replies must not restart the autosave: it would overwrite newer
   * answers.
   */
  end() {
    this.hasEnded = true;
    this.stop();
  }
  /**
   * Called when the attempt has started. Reads the server's attempt count at once, because another device may
   * soon start the next attempt.
   */
  restart() {
    this.answeringTimeStamp = thisMoment();
    this.saveQuizResponse();
    if (!this.hasEnded) void this.inTurn(() => this.catchUp());
  }
  stop() {
    clearTimeout(this.autosave);
  }

  /** Saves a timed quiz on the device every 10 s and on the server every 30 s. */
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

  /** After the end of a session, the last save may still be waiting when somebody else signs in. */
  private isSomebodyElseHere = () => !isSamePerson(this.learner, AppHelper.getAppUser());

  /** Resolves with false if nothing was saved, for example because the user may not work offline. */
  async saveParticipantQuestionResponseToLocal(): Promise<boolean> {
    const { isUnderWay, isSubmitting } = this.attempt;
    if (!isUnderWay || isSubmitting || this.isSomebodyElseHere() || this.refuseDuplicates()) return false;
    const { userName, dbPointer } = this.learner;
    const { quizId } = this.options;
    return OfflineHelper.persistDataForTimedQuizUser(userName, quizId, dbPointer, this.resumeText());
  }

  /**
   * Takes over later answers from the server, because the quiz may be open on another device too and the next
   * save would overwrite them. Null if the server's newest state is unknown, and undefined if the server has
   * not replied within `patience`.
   */
  async catchUp(patience = PATIENCE): Promise<LoadedQuiz | null | undefined> {
    if (!AppHelper.getOnlineStatus()) return null;
    const asked = thisMoment();
    // Ignore a failure here: the request that follows will fail too, and report it.
    const reading = QuizParticipantApi.retrieveServerCopy(this.options, { suppressEvents: true }).catch(
      () => null,
    );
    const pause = new Promise<undefined>((resolve) => setTimeout(resolve, patience));
    const started = OfflineHelper.readStartedAttempt(this.options.quizId);
    const newest = await forThisSession(Promise.race([reading, pause]));
    this.attempt.setStartedAttempt(await started);
    if (!newest) return newest;
    if (this.attempt.isLaterThan(newest)) return null;
    this.attempt.takeOver(newest);
    this.lastRead = { newest, asked };
    return newest;
  }
  /**
   * Called before a request waits for its turn. The returned function does the same as `catchUp`, but doesn't
   * ask the server again for what was read during that wait.
   */
  catchUpInTurn() {
    const before = this.lastRead;
    return async (patience = PATIENCE) => {
      const read = this.lastRead;
      // The device may have slept since it asked.
      const isNew = read !== null && read !== before && passedSince(read.asked) <= PATIENCE;
      const newest = isNew ? read.newest : await this.catchUp(patience);
      this.lastRead = null;
      return newest;
    };
  }

  /**
   * Called when the learner returns to the app, perhaps from another device. Takes over the answers given
   * there at once, because a closing page would have no time for it.
   */
  comeBack() {
    void this.inTurn(async () => {
      const { isUnderWay, isSubmitting } = this.attempt;
      // A hand-in that waits for its turn calls `catchUp` itself.
      if (!isUnderWay || isSubmitting || this.isEndTold) return;
      const newest = await this.catchUp();
      // The attempt is also over if another device has started the next one.
      const isOver = newest?.viewStatus === QuizViewMode.SUBMITTED || !this.attempt.isUnderWay;
      const { wasHandInTried, isSubmitting: isHandedInNow } = this.attempt;
      if (!isOver || this.hasEnded || wasHandInTried || isHandedInNow) return;
      this.isEndTold = true;
      // Drop the unsaved answers, or leaving the quiz would show the message again.
      this.answeredAtSave = this.answered;
      showSubmittedElsewhere(this.options.goBack);
    });
  }

  get hasUnsavedAnswers() {
    return this.answered > this.answeredAtSave;
  }
  /** Called when another device has handed in the attempt, so that answers given here no longer count. */
  private dropUnsavedAnswers() {
    if (!this.hasUnsavedAnswers) return;
    this.answeredAtSave = this.answered;
    showAlreadySubmitted();
  }

  /**
   * Resolves with whether the server has the answers. A `patience` below `PATIENCE` means that the learner is
   * leaving the app; the save then waits for no other request. With `isLeavingQuiz`, the learner is waiting for
   * the save, which gives up sooner on a silent line.
   */
  saveParticipantQuestionResponse(patience = PATIENCE, isLeavingQuiz = false): Promise<boolean> {
    const isLeavingApp = patience < PATIENCE;
    const catchUp = this.catchUpInTurn();
    const save = async () => {
      if (!this.attempt.isUnderWay || this.refuseDuplicates()) return false;
      const asked = thisMoment();
      const newest = patience > 0 ? await catchUp(patience) : null;
      const { isUnderWay, isTimed, isRevealedByQuestion } = this.attempt;
      if (!isUnderWay || this.isSomebodyElseHere()) return false;
      // The device was asleep, and the learner may have continued on another one. Don't overwrite those
      // answers: `comeBack` fetches them first.
      if (passedSince(asked) > PATIENCE + 2 * LAST_PATIENCE) return false;
      if (newest?.viewStatus === QuizViewMode.SUBMITTED) {
        // Nobody would see the message in the background; the next save shows it.
        if (appState.current() !== 'background') this.dropUnsavedAnswers();
        return true;
      }
      // A timed quiz is saved even without new answers: the server has to know the time left, or a reload
      // would give it back.
      if (!newest && !isTimed && !this.hasUnsavedAnswers) return true;
      // The line is still silent: the learner would wait another minute in vain. Once the player has closed,
      // nobody is waiting.
      if (isLeavingQuiz && !this.hasEnded && this.wasLineSilent && newest === undefined) {
        // Send the answers if the learner tries again: the server may only be slow.
        this.wasLineSilent = false;
        return false;
      }
      const { answered } = this;
      const sent = thisMoment();
      try {
        await QuizParticipantApi.saveQuizResponsesForParticipant(this.responses(this.takeTimeSpent()), {
          isRevealedByQuestion,
          isLeavingApp,
        });
        this.answeredAtSave = answered;
        this.wasLineSilent = false;
        return true;
      } catch (failure) {
        // Nothing is lost: the next save sends all answers again.
        this.wasLineSilent = !hasReply(failure) && passedSince(sent) > PATIENCE;
        return false;
      }
    };
    if (isLeavingApp) return save();
    const own = ++this.lastInTurn;
    return this.inTurn(async () => {
      // If another save or the hand-in has been asked for since, it will send these answers, too. On a silent
      // line, each save takes over a minute, and the learner would have to wait for them all.
      const isNeedless = own < this.lastInTurn || this.attempt.isSubmitting;
      return isNeedless && !isLeavingQuiz ? false : save();
    });
  }

  /**
   * Called when the app goes to the background, where the system may soon end it. On a computer, the tab is
   * only hidden and has time.
   */
  keepAll() {
    this.keep(isComputer() ? PATIENCE : LAST_PATIENCE, this.attempt.isTimed);
  }
  /**
   * Called when a browser closes the page, which cannot wait for a reply. If the page was hidden before,
   * `keepAll` has already sent the time left.
   */
  keepAtPageEnd() {
    this.keep(0, this.attempt.isTimed && appState.current() !== 'background');
  }
  private keep(patience: number, isTimeDue: boolean) {
    const { isUnderWay, isSubmitting } = this.attempt;
    if (!isUnderWay || isSubmitting) return;
    if (isTimeDue || this.hasUnsavedAnswers) void this.saveAndKeepCount(patience);
    void this.saveParticipantQuestionResponseToLocal();
  }
  /**
   * Saves on the server, and then once more on the device: the save may have brought the attempt's count,
   * without which the device's answers would also show in the next attempt.
   */
  private async saveAndKeepCount(patience?: number, isLeavingQuiz?: boolean): Promise<boolean> {
    const isSaved = await this.saveParticipantQuestionResponse(patience, isLeavingQuiz);
    await this.saveParticipantQuestionResponseToLocal();
    return isSaved;
  }
  /** Called before the learner leaves the quiz. Resolves with false if the answers could be saved nowhere. */
  async close(): Promise<boolean> {
    this.stop();
    if (!this.attempt.isUnderWay) return true;
    const isKept = await this.saveParticipantQuestionResponseToLocal();
    const isSaved = await this.saveAndKeepCount(PATIENCE, true);
    return isKept || isSaved || !this.attempt.isUnderWay;
  }

  /** Sends one request at a time, because a late save would overwrite newer answers. */
  readonly inTurn = createTaskQueue();

  /** Milliseconds since the last save. */
  timeSpent = () => passedSince(this.answeringTimeStamp);
  /** Like `timeSpent`, but at most the time that the quiz allows. Restarts the measurement. */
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
    const { countDownTimerRef, quizResponseToSave, quizViewMode, isRevealedByQuestion } = this.attempt;
    const isTimeUp = quizViewMode === QuizViewMode.TIMEUP_NOTIFICATION;
    const timeLeft = isTimeUp ? 0 : countDownTimerRef.current?.getCurrentTime();
    if (timeLeft !== undefined) quizResponseToSave.TimeLeftToComplete = Math.max(timeLeft, NEARLY_NOTHING);
    const final = this.attempt.quizQuestionAnswers.filter((question) => question.isAnswerSaved());
    const finalAnswers = isRevealedByQuestion ? final.map((question) => question.getQuestionNo()) : undefined;
    return JSON.stringify({ ...quizResponseToSave, finalAnswers });
  }

  /**
   * Answers are stored by question number. If a number occurs twice, the quiz was not loaded properly and
   * closes.
   */
  private refuseDuplicates(): boolean {
    if (!this.attempt.isDuplicateQuestionsAvailable()) return false;
    if (this.isRefused) return true;
    this.isRefused = true;
    showFailure(CurrentLanguage.Language.activity.quiz.duplicateResponsesMessage);
    this.options.goBack();
    return true;
  }
}
