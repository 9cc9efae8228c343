import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { isHandedInWith } from '../../core/offline/startedAttempts';
import { type AjaxFailure, HTTP_STATUS_CODES, MethodTypes } from '../../core/requests/AjaxCaller';
import { forThisSession } from '../../core/requests/forThisSession';
import { refuseFailed, refuseNo } from '../../core/requests/refuseNo';
import { getJson, type MoreOptions, requestText } from '../../core/requests/request';
import { sendPastTheEnd } from '../../core/requests/sendPastTheEnd';
import { unlessDone } from '../../core/requests/unlessDone';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { deviceInfo } from '../../platform/device';
import { sendQueuedProgress } from '../analytics/sendQueuedProgress';
import { proctoringRequests } from './proctoring/proctoringRequests';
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
  /** JSON text of the resume record. */
  metaData: string;
}

interface SaveOptions {
  /** Leaves out the answers that the learner has not settled yet. */
  isRevealedByQuestion: boolean;
  /** The app is being left: its page may be gone in a moment. */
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

/** Whether the quiz's start or answers cannot go out yet: what is sent now would arrive before them. */
async function isHeldUp(quizId: number): Promise<boolean> {
  if (!(await OfflineHelper.isQuizQueued(quizId))) return false;
  await forThisSession(sendQueuedProgress());
  return OfflineHelper.isQuizQueued(quizId);
}

/** A yes of the server; anything else rejects. */
async function demand(request: Parameters<typeof requestText>[0]) {
  const reply = parseJson(await requestText({ failSilentlyOffline: true, ...request }));
  refuseNo(reply);
  if (!reply) throw refusal('The server did not agree');
  return reply;
}

/** Judges the answers as they stand. */
function judge(question: QuizQuestionAnswer, participantAnswerData: object): AnswerEntry {
  return {
    questionNo: question.getQuestionNo(),
    participantAnswerData: JSON.stringify(participantAnswerData),
    isCorrect: question.setCorrect(question.isRight(true)),
  };
}

/** Otherwise the stored reply would open the quiz as it was before, to be taken a second time. */
async function keepSubmission(address: QuizAddress, entries: AnswerEntry[]) {
  if (!canWorkOffline()) return;
  const { userName } = AppHelper.getAppUser();
  try {
    const url = loadUrl(address, false);
    const stored = parseJson<QuizRecord>(await OfflineHelper.retrievePersistedDataForUser(userName, url));
    if (!stored) return;
    const questionAnswers = stored.questionAnswers.map((question) => ({
      ...question,
      ...entries.find(({ questionNo }) => questionNo === question.questionNo),
    }));
    const record = { ...stored, participantStatus: QuizViewMode.SUBMITTED, questionAnswers, metaData: null };
    await OfflineHelper.persistDataForUser(userName, url, JSON.stringify(record));
  } catch {
    // Without a store there is no stored reply either.
  }
}

/** The server has told how the quiz stands: an older attempt must not come up again without a connection. */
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
    // Before the server is asked: its reply may not know yet what goes out meanwhile.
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
      // Later openings ask without it.
      await OfflineHelper.persistDataForUser(user.userName, loadUrl(address, false), JSON.stringify(record));
    }
    return quiz;
  },

  /** As the server has it now, whatever the device has kept. */
  async lookAtQuiz(address: QuizAddress, more?: MoreOptions): Promise<LoadedQuiz> {
    const record = await getJson<QuizRecord | null>(loadUrl(address, false), more);
    if (!record) throw refusal('The quiz is not here');
    return readQuiz(record, { isDeviceAhead: false });
  },

  /**
   * Starts the attempt that comes after `countBefore`. False when another device has begun it and its time runs: the
   * learner goes on from there.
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
      const look = await QuizParticipantApi.lookAtQuiz(address, { suppressEvents: true });
      isTimeRunning = look.TimeLeftToComplete !== null;
      return look.viewStatus === QuizViewMode.ANSWERING;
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
   * Resolves once the server has the answers, or the queue of those who may work offline. Those that `areThere` by an
   * earlier try are not sent again: a server may take no second one.
   */
  async submitQuizResponsesForParticipant(
    responses: QuizResponses,
    isLastAttempt: boolean,
    areThere = false,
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
      if (areThere) return { assignedRemedialModules: [] };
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
   * Makes room for the next attempt. Each reset costs one: when it has been made, by a try whose reply got lost or on
   * another device, the learner goes on from there. False when that attempt is under way already. A look may be some
   * seconds old: with the same count, it shows the attempt that was handed in since.
   */
  async resetQuizProgressAndRestart(address: QuizAddress, handedInCount?: number): Promise<boolean> {
    const { quizId } = address;
    // The server would take them for the next attempt.
    if (await isHeldUp(quizId)) throw refusal('The last answers are still on their way');
    const { viewStatus, attemptCount } = await QuizParticipantApi.lookAtQuiz(address);
    if (viewStatus === QuizViewMode.ANSWERING && attemptCount !== handedInCount) return false;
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
};
