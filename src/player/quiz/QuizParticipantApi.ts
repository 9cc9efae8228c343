import { AppHelper } from '../../core/AppHelper';
import { passedSince } from '../../core/dates/measuredTime';
import { parseJson } from '../../core/lib/parseJson';
import { readNumber, readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import {
  forgetLastAttempt,
  lastReset,
  lastSaves,
  quizPlace,
  rememberReset,
  rememberSavedAnswers,
  rememberSubmission,
  wasStartSent,
  withSubmission,
} from '../../core/offline/ownAttempts';
import { isHandedInWith } from '../../core/offline/startedAttempts';
import { type AjaxFailure, HTTP_STATUS_CODES, MethodTypes } from '../../core/requests/AjaxCaller';
import { mayHaveArrived } from '../../core/requests/failures';
import { forThisSession } from '../../core/requests/forThisSession';
import { LAG, withOwnWrites } from '../../core/requests/ownWrites';
import { updateCachedReply } from '../../core/requests/replyCache';
import { getJson, type MoreOptions, requestText } from '../../core/requests/request';
import { sendKeepalive } from '../../core/requests/sendKeepalive';
import { throwIfRefused, throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { unlessDone } from '../../core/requests/unlessDone';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { deviceInfo } from '../../platform/device';
import { sendQueuedProgress } from '../analytics/sendQueuedProgress';
import { proctoringRequests } from './proctoring/proctoringRequests';
import { hasPassed } from './QuizParticipantAnswerSummary';
import { QuizViewMode } from './QuizViewMode';
import { type AnswerEntry, type LoadedQuiz, type QuizRecord, readQuiz } from './readQuiz';

export interface QuizAddress {
  quizId: number;
  isHostedModule: boolean;
  moduleId: number;
}

export interface QuizResponses extends QuizAddress {
  participantUserId: number;
  questions: QuizQuestionAnswer[];
  /** Milliseconds since the last save. */
  timeSpent: number;
  /** A `ResumeRecord` as JSON. */
  metaData: string;
}

interface SaveOptions {
  /** Leaves out answers that the learner has not made final yet. */
  isRevealedByQuestion: boolean;
  /** The learner is leaving the app: its page may close before a normal request ends. */
  isLeavingApp: boolean;
}

export interface RemedialModule {
  name: string;
}

export interface SubmissionResult {
  assignedRemedialModules: RemedialModule[];
}

const refusal = (statusText: string): AjaxFailure => ({
  status: HTTP_STATUS_CODES.OK,
  statusText,
  responseText: '',
});

const canWorkOffline = () => Boolean(AppHelper.getAppUser().allowOffline());
const isOfflineWork = () => !AppHelper.getOnlineStatus() && canWorkOffline();

const ownerOf = ({ isHostedModule, moduleId }: QuizAddress) =>
  `isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`;
const placeOf = (address: QuizAddress) => quizPlace(address.quizId, ownerOf(address));

const loadUrl = (address: QuizAddress, isReattempt: boolean) =>
  AppHelper.getApiUrl(
    `api/quiz/getQuizForParticipant?quizId=${urlPart(address.quizId)}&isLearner=true` +
      `&isReattempt=${isReattempt}&${ownerOf(address)}`,
  );

/** Milliseconds. */
const PAUSE = 500;

/**
 * Asks for the quiz with what was just handed in. If the reply still shows the result from before a reset, asks
 * again: the next attempt may have other questions, and has an attempt count of its own.
 */
async function readRecord(address: QuizAddress, isReattempt: boolean, more?: MoreOptions) {
  const place = placeOf(address);
  for (;;) {
    const reset = lastReset(place);
    const isUpToDate = !reset || passedSince(reset.at) > LAG || !AppHelper.getOnlineStatus();
    const reply = await getJson<QuizRecord | null>(loadUrl(address, isReattempt), more);
    if (!reply) throw refusal('The quiz is not here');
    const record = withOwnWrites(place, reply);
    const isHandedIn = readNumber(record.participantStatus, 0) === QuizViewMode.SUBMITTED;
    if (isUpToDate || !isHandedIn) return { record, isRepeated: record !== reply };
    await forThisSession(new Promise((resolve) => setTimeout(resolve, PAUSE)));
  }
}

async function queue(serviceUrl: string, callType: 'GET' | 'POST', dataToSave: string) {
  const { userName } = AppHelper.getAppUser();
  const isKept = await OfflineHelper.persistSyncData({ serviceUrl, userName, callType, dataToSave });
  if (!isKept) throw refusal('The request could not be kept');
}

/**
 * Whether a start or answers of this quiz are still queued after a try to send them. Later requests must wait
 * for them.
 */
async function isHeldUp(quizId: number): Promise<boolean> {
  if (!(await OfflineHelper.isQuizQueued(quizId))) return false;
  await forThisSession(sendQueuedProgress());
  return OfflineHelper.isQuizQueued(quizId);
}

/** Sends a request and returns the reply. Rejects unless the server says yes. */
async function demand(request: Parameters<typeof requestText>[0]) {
  const reply = parseJson(await requestText({ failSilentlyOffline: true, ...request }));
  throwIfRefused(reply);
  if (!reply) throw refusal('The server did not agree');
  return reply;
}

/** Marks an answer as right or wrong and returns it as it is sent to the server. */
function judge(question: QuizQuestionAnswer, participantAnswerData: object): AnswerEntry {
  return {
    questionNo: question.getQuestionNo(),
    participantAnswerData: JSON.stringify(participantAnswerData),
    isCorrect: question.setCorrect(question.isRight(true)),
  };
}

/**
 * Adds a submission to the stored reply. Otherwise the quiz would open offline as if it had not been taken
 * yet.
 */
const keepSubmission = (address: QuizAddress, entries: AnswerEntry[]) =>
  updateCachedReply<QuizRecord>(loadUrl(address, false), (stored) => withSubmission(stored, entries));

/**
 * Deletes the device's copies of earlier attempts once the server has shown a newer state. Otherwise they
 * would open again offline.
 */
async function forgetEarlierAttempts(
  quizId: number,
  { viewStatus, attemptCount }: LoadedQuiz,
  attempt: string | null | undefined,
) {
  const { userName, dbPointer } = AppHelper.getAppUser();
  await OfflineHelper.removeDataForQuizUser(quizId);
  const isOver =
    viewStatus === QuizViewMode.SUBMITTED && isHandedInWith(parseJson(attempt) ?? {}, attemptCount);
  if (!isOver) return;
  await OfflineHelper.removeTimedQuizData(quizId, userName, dbPointer);
}

/** The requests of a learner who takes a quiz. */
export const QuizParticipantApi = {
  ...proctoringRequests,

  async retrieveQuizForParticipant(address: QuizAddress, isReattempt = false): Promise<LoadedQuiz> {
    const user = AppHelper.getAppUser();
    const { quizId } = address;
    // Check the queue first: the server's reply may lack what is sent from the queue in the meantime.
    const isQueued = await OfflineHelper.isQuizQueued(quizId);
    const kept = await OfflineHelper.retrieveDataForQuizUser(user.userName, quizId);
    const isDeviceAhead = isQueued || isOfflineWork();
    const submitted = isDeviceAhead ? kept : null;
    const { record, isRepeated } = await readRecord(address, isReattempt, {
      isOfflineEnabled: canWorkOffline(),
      userName: user.userName,
      offline: true,
      failSilentlyOffline: true,
    });
    const attempt = await OfflineHelper.retrieveDataForTimedQuizUser(user.userName, quizId, user.dbPointer);
    const started = await OfflineHelper.readStartedAttempt(quizId);
    const place = placeOf(address);
    const quiz = readQuiz(record, {
      attempt,
      saves: lastSaves(place),
      submitted,
      started,
      isDeviceAhead: isDeviceAhead || wasStartSent(place),
    });
    if (isRepeated) await updateCachedReply(loadUrl(address, isReattempt), () => record);
    if (submitted) await keepSubmission(address, readRecords(parseJson(submitted.questionAnswers)));
    if (!isDeviceAhead) await forgetEarlierAttempts(quizId, quiz, attempt);
    if (isReattempt) {
      // Later openings have `isReattempt` false, so they look for the stored reply under that URL.
      await OfflineHelper.persistDataForUser(user.userName, loadUrl(address, false), JSON.stringify(record));
    }
    return quiz;
  },

  /** The quiz as the server has it, without the copies on this device. */
  async retrieveServerCopy(address: QuizAddress, more?: MoreOptions): Promise<LoadedQuiz> {
    const record = await getJson<QuizRecord | null>(loadUrl(address, false), more);
    if (!record) throw refusal('The quiz is not here');
    return readQuiz(record, { isDeviceAhead: false });
  },

  /**
   * Starts an attempt; `countBefore` is the server's attempt count before the start. Resolves with false if
   * another device has already started it and its time is running: the learner then continues that attempt.
   */
  async updateQuizParticipantStatus(address: QuizAddress, countBefore = 0): Promise<boolean> {
    const { quizId } = address;
    const serviceUrl = AppHelper.getApiUrl(
      `api/quiz/startParticipantQuiz/${urlPart(quizId)}?${ownerOf(address)}`,
    );
    if (isOfflineWork()) {
      await queue(serviceUrl, MethodTypes.GET, '');
      forgetLastAttempt(placeOf(address));
      return true;
    }
    await OfflineHelper.rememberStart(quizId, countBefore);
    let isTimeRunning = false;
    await unlessDone(demand({ serviceUrl, callType: MethodTypes.GET }), async () => {
      const copy = await QuizParticipantApi.retrieveServerCopy(address, { suppressEvents: true });
      isTimeRunning = copy.TimeLeftToComplete !== null;
      return copy.viewStatus === QuizViewMode.ANSWERING;
    });
    forgetLastAttempt(placeOf(address));
    return !isTimeRunning;
  },

  async saveQuizResponsesForParticipant(
    responses: QuizResponses,
    { isRevealedByQuestion, isLeavingApp }: SaveOptions,
  ) {
    const { quizId, participantUserId, questions, timeSpent, metaData } = responses;
    const questionAnswers = questions.map((question) => {
      const isOpen = isRevealedByQuestion && !question.isAnswerSaved();
      return judge(question, isOpen ? { answers: [] } : question.getParticipantAnswerData());
    });
    const request = {
      serviceUrl: AppHelper.getApiUrl('api/quiz/saveQuizResponsesForParticipant'),
      parameterString: JSON.stringify({ quizId, participantUserId, questionAnswers, timeSpent, metaData }),
    };
    if (isLeavingApp && deviceInfo.isBrowser)
      throwIfRefused(parseJson(await forThisSession(sendKeepalive(request))));
    else await demand(request);
    // Only final answers are remembered one by one: for the others, `metaData` says which is the newest.
    rememberSavedAnswers(placeOf(responses), {
      questionAnswers: isRevealedByQuestion ? questionAnswers : [],
      metaData,
    });
  },

  /**
   * Resolves once the answers have reached the server or, for users who may work offline, the queue. With
   * `haveAllArrived`, an earlier try has already brought them to the server, which may refuse a second one.
   */
  async submitQuizResponsesForParticipant(
    responses: QuizResponses,
    isLastAttempt: boolean,
    haveAllArrived = false,
  ): Promise<SubmissionResult> {
    const { quizId, participantUserId, questions, timeSpent, metaData } = responses;
    const questionAnswers = questions.map((question) => judge(question, question.getParticipantAnswerData()));
    const body = { quizId, participantUserId, questionAnswers, timeSpent, isLastAttempt, metaData };
    const parameterString = JSON.stringify(body);
    const serviceUrl = AppHelper.getApiUrl(
      `api/quiz/submitQuizResponsesForParticipant?${ownerOf(responses)}`,
    );
    const user = AppHelper.getAppUser();

    const keepForLater = async (): Promise<SubmissionResult> => {
      await queue(serviceUrl, MethodTypes.POST, parameterString);
      await OfflineHelper.persistDataForQuizUser(
        user.userName,
        quizId,
        QuizViewMode.SUBMITTED,
        questionAnswers,
      );
      return { assignedRemedialModules: [] };
    };
    const taken = (assignedRemedialModules: RemedialModule[]): SubmissionResult => {
      rememberSubmission(placeOf(responses), body);
      return { assignedRemedialModules };
    };
    const submit = async (): Promise<SubmissionResult> => {
      if (haveAllArrived) return taken([]);
      if (isOfflineWork() || (await isHeldUp(quizId))) return keepForLater();
      try {
        const reply = await demand({ serviceUrl, parameterString });
        return taken(reply.assignedRemedials ?? []);
      } catch (failure) {
        const hadNoAnswer = (failure as AjaxFailure).status === 0;
        if (hadNoAnswer && canWorkOffline()) return keepForLater();
        throw failure;
      }
    };
    const result = await submit();
    await OfflineHelper.removeTimedQuizData(quizId, user.userName, user.dbPointer);
    await keepSubmission(responses, questionAnswers);
    return result;
  },

  /**
   * Resets the quiz on the server for the next attempt, unless an earlier try or another device has done so:
   * each reset uses up an attempt. Resolves with false if the next attempt is already under way, and with null
   * if the learner has failed here (`hasFailed`), but passed on another device since: a reset would take that
   * pass back.
   */
  async resetQuizProgressAndRestart(address: QuizAddress, hasFailed = false): Promise<boolean | null> {
    const { quizId } = address;
    // Otherwise the server would take the queued answers for those of the next attempt.
    if (await isHeldUp(quizId)) throw refusal('The last answers are still on their way');
    const { record } = await readRecord(address, false);
    const { viewStatus, quizQuestionAnswers, quizSettings } = readQuiz(record, { isDeviceAhead: false });
    if (viewStatus === QuizViewMode.ANSWERING) return false;
    const isHandedIn = viewStatus === QuizViewMode.SUBMITTED;
    if (hasFailed && isHandedIn && hasPassed(quizQuestionAnswers, quizSettings)) return null;
    const place = placeOf(address);
    if (viewStatus !== QuizViewMode.NOT_STARTED && !lastReset(place)?.isSure) {
      try {
        const reply = await requestText({
          serviceUrl: AppHelper.getApiUrl(`api/quiz/${urlPart(quizId)}/reset`),
          callType: MethodTypes.GET,
        });
        if (!reply) throw refusal('The server did not agree');
        const verdict = parseJson(reply);
        throwIfStatusFalse(verdict);
        // A bare "false" may mean yes or no: the next load shows whether the quiz was reset.
        rememberReset(place, verdict !== false);
      } catch (failure) {
        if (mayHaveArrived(failure)) rememberReset(place, false);
        throw failure;
      }
    }
    const { userName, dbPointer } = AppHelper.getAppUser();
    await OfflineHelper.removeTimedQuizData(quizId, userName, dbPointer);
    return true;
  },

  /**
   * Call this when the server has reset the quiz with its module: it then also starts from the beginning
   * offline. `wasCompleted` stands for a completion on another device, which the stored reply may lack.
   */
  async forgetAttempts(address: QuizAddress, wasCompleted = false) {
    const { userName, dbPointer } = AppHelper.getAppUser();
    await OfflineHelper.removeDataForQuizUser(address.quizId);
    await OfflineHelper.removeTimedQuizData(address.quizId, userName, dbPointer);
    await updateCachedReply<QuizRecord>(loadUrl(address, false), (stored) => {
      const count = readNumber(stored.attemptCount, 0);
      const isBegun = count > 0 || readNumber(stored.participantStatus, 0) > QuizViewMode.NOT_STARTED;
      // Only before the first attempt can learners choose the quiz's language, so its count has to stay 0.
      if (!isBegun && !wasCompleted) return stored;
      return {
        ...stored,
        // Some servers raise their count at a reset. With a lower one, answers given offline would later be
        // thrown away as those of an earlier attempt.
        attemptCount: count + 1,
        participantStatus: QuizViewMode.NOT_STARTED,
        questionAnswers: stored.questionAnswers.map((question) => ({
          ...question,
          participantAnswerData: null,
          isCorrect: false,
        })),
        metaData: null,
      };
    });
  },
};
