import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readNumber, readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { isHandedInWith } from '../../core/offline/startedAttempts';
import { type AjaxFailure, HTTP_STATUS_CODES, MethodTypes } from '../../core/requests/AjaxCaller';
import { forThisSession } from '../../core/requests/forThisSession';
import { refuseFailed, refuseNo } from '../../core/requests/refuseNo';
import { changeKeptReply } from '../../core/requests/replyCache';
import { getJson, type MoreOptions, requestText } from '../../core/requests/request';
import { sendPastTheEnd } from '../../core/requests/sendPastTheEnd';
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

const loadUrl = ({ quizId, isHostedModule, moduleId }: QuizAddress, isReattempt: boolean) =>
  AppHelper.getApiUrl(
    `api/quiz/getQuizForParticipant?quizId=${urlPart(quizId)}&isLearner=true&isReattempt=${isReattempt}` +
      `&isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`,
  );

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
  refuseNo(reply);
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
  changeKeptReply<QuizRecord>(loadUrl(address, false), (stored) => ({
    ...stored,
    participantStatus: QuizViewMode.SUBMITTED,
    questionAnswers: stored.questionAnswers.map((question) => ({
      ...question,
      ...entries.find(({ questionNo }) => questionNo === question.questionNo),
    })),
    metaData: null,
  }));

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
    // Check the queue before asking the server: its reply may lack what is sent from the queue meanwhile.
    const isQueued = await OfflineHelper.isQuizQueued(quizId);
    const kept = await OfflineHelper.retrieveDataForQuizUser(user.userName, quizId);
    const isDeviceAhead = isQueued || isOfflineWork();
    const submitted = isDeviceAhead ? kept : null;
    const record = await getJson<QuizRecord | null>(loadUrl(address, isReattempt), {
      isOfflineEnabled: canWorkOffline(),
      userName: user.userName,
      offline: true,
      failSilentlyOffline: true,
    });
    if (!record) throw refusal('The quiz is not here');
    const attempt = await OfflineHelper.retrieveDataForTimedQuizUser(user.userName, quizId, user.dbPointer);
    const started = await OfflineHelper.readStartedAttempt(quizId);
    const quiz = readQuiz(record, { attempt, submitted, started, isDeviceAhead });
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
    const { quizId, isHostedModule, moduleId } = address;
    const serviceUrl = AppHelper.getApiUrl(
      `api/quiz/startParticipantQuiz/${urlPart(quizId)}?isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`,
    );
    if (isOfflineWork()) {
      await queue(serviceUrl, MethodTypes.GET, '');
      return true;
    }
    await OfflineHelper.noteStart(quizId, countBefore);
    let isTimeRunning = false;
    await unlessDone(demand({ serviceUrl, callType: MethodTypes.GET }), async () => {
      const copy = await QuizParticipantApi.retrieveServerCopy(address, { suppressEvents: true });
      isTimeRunning = copy.TimeLeftToComplete !== null;
      return copy.viewStatus === QuizViewMode.ANSWERING;
    });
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
    if (isLeavingApp && deviceInfo.isBrowser) refuseNo(parseJson(await sendPastTheEnd(request)));
    else await demand(request);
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
    const { quizId, isHostedModule, moduleId, participantUserId, questions, timeSpent, metaData } = responses;
    const questionAnswers = questions.map((question) => judge(question, question.getParticipantAnswerData()));
    const body = { quizId, participantUserId, questionAnswers, timeSpent, isLastAttempt, metaData };
    const parameterString = JSON.stringify(body);
    const serviceUrl = AppHelper.getApiUrl(
      `api/quiz/submitQuizResponsesForParticipant?isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`,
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
    const submit = async (): Promise<SubmissionResult> => {
      if (haveAllArrived) return { assignedRemedialModules: [] };
      if (isOfflineWork() || (await isHeldUp(quizId))) return keepForLater();
      try {
        const reply = await demand({ serviceUrl, parameterString });
        return { assignedRemedialModules: reply.assignedRemedials ?? [] };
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
   * each reset uses up an attempt. Resolves with false if the next attempt is already under way. As the
   * server's reply may be some seconds old, it may also show the last attempt as under way: `handedInCount`
   * is the server's attempt count for that one. Resolves with null if the learner has failed here
   * (`hasFailed`), but passed on another device since: a reset would take that pass back.
   */
  async resetQuizProgressAndRestart(
    address: QuizAddress,
    handedInCount?: number,
    hasFailed = false,
  ): Promise<boolean | null> {
    const { quizId } = address;
    // Otherwise the server would take the queued answers for those of the next attempt.
    if (await isHeldUp(quizId)) throw refusal('The last answers are still on their way');
    const copy = await QuizParticipantApi.retrieveServerCopy(address);
    const { viewStatus, attemptCount } = copy;
    if (viewStatus === QuizViewMode.ANSWERING && attemptCount !== handedInCount) return false;
    const isHandedIn = viewStatus === QuizViewMode.SUBMITTED;
    if (hasFailed && isHandedIn && hasPassed(copy.quizQuestionAnswers, copy.quizSettings)) return null;
    if (viewStatus !== QuizViewMode.NOT_STARTED) {
      const reply = await requestText({
        serviceUrl: AppHelper.getApiUrl(`api/quiz/${urlPart(quizId)}/reset`),
        callType: MethodTypes.GET,
      });
      if (!reply) throw refusal('The server did not agree');
      refuseFailed(parseJson(reply));
    }
    const { userName, dbPointer } = AppHelper.getAppUser();
    await OfflineHelper.removeTimedQuizData(quizId, userName, dbPointer);
    return true;
  },

  /** Call this when the server has reset the quiz with its module: offline it then begins anew, too. */
  async forgetAttempts(address: QuizAddress) {
    const { userName, dbPointer } = AppHelper.getAppUser();
    await OfflineHelper.removeDataForQuizUser(address.quizId);
    await OfflineHelper.removeTimedQuizData(address.quizId, userName, dbPointer);
    await changeKeptReply<QuizRecord>(loadUrl(address, false), (stored) => ({
      ...stored,
      // Some servers raise their count at a reset. With a lower one, answers given offline would later be
      // thrown away as those of an earlier attempt.
      attemptCount: readNumber(stored.attemptCount, 0) + 1,
      participantStatus: QuizViewMode.NOT_STARTED,
      questionAnswers: stored.questionAnswers.map((question) => ({
        ...question,
        participantAnswerData: null,
        isCorrect: false,
      })),
      metaData: null,
    }));
  },
};
