import type { SqlDatabase } from '../../platform/sql';
import { ActivityTypes } from '../activityTypes';
import { AppEvents } from '../events/AppEvents';
import { fireRefreshEvents } from '../events/refreshEvents';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { parseJson } from '../lib/parseJson';
import { readNumber } from '../lib/readValues';
import { showAlert } from '../notices';
import type { AjaxFailure } from '../requests/AjaxCaller';
import { isNo } from '../requests/failures';
import { forgetOwnWrites } from '../requests/ownWrites';
import { requestText } from '../requests/request';
import { refusalOf, throwIfRefused } from '../requests/throwIfRefused';
import type { AppUser } from '../session/types';
import { LogHelper } from '../telemetry/LogHelper';
import { quizPlace, rememberSentStart, rememberSubmission, wasStartSent } from './ownAttempts';
import {
  confirmStart,
  fetchQuizState,
  HANDED_IN,
  isOvertaken,
  type Progress,
  type QuizState,
  readCountBeforeStart,
  storeQuizState,
  UNDER_WAY,
} from './queuedAttempts';
import { ownerQuery, type QueuedRequest, quizOf, REPLAY_OPTIONS, type RequestContent } from './queuedRequest';
import { type QueuedUsage, readCompletionFlag } from './queuedUsage';
import { canStillSend, deleteRow, hasFailedTooOften, isCutOff, isStillSignedIn, rowsOf } from './queues';

/** The activity that a queued request belongs to, such as "quiz 5"; "" when it is unknown. */
function activityOf(row: RequestContent): string {
  const { interactiveVideoId } = parseJson(row.dataToSave) ?? {};
  if (interactiveVideoId) return `video ${interactiveVideoId}`;
  const id = quizOf(row);
  return id ? `quiz ${id}` : '';
}

/** The activities that still have requests in the queue, in the form "quiz 5". */
export async function unfinishedActivities(database: SqlDatabase, user: AppUser): Promise<Set<string>> {
  const requests = await rowsOf<QueuedRequest>(database, user, 'PresistSyncData');
  return new Set(requests.map(activityOf));
}

export const forgetSubmittedQuiz = (
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
) =>
  database.run('DELETE FROM quizSubmittedData WHERE id = ? AND userName = ? AND dbPointer = ?', [
    quizId,
    userName,
    dbPointer,
  ]);

async function sendRequest(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  progress: Progress,
): Promise<boolean> {
  const { serviceUrl, callType, dataToSave } = row;
  const quizId = quizOf(row);
  if (quizId) {
    if (!dataToSave) {
      const countBefore = await readCountBeforeStart(database, user, row, quizId);
      // Don't send the start: if its reply got lost, the next try would see a start on another device.
      if (countBefore === undefined) return false;
      progress.countsBefore.set(String(quizId), countBefore);
    } else if (await isOvertaken(database, user, row, progress)) progress.overtaken.add(row.id);
    if (!isStillSignedIn(user)) return false;
    if (progress.overtaken.has(row.id)) throw refusalOf(false);
  }
  const reply = await requestText({ serviceUrl, callType, parameterString: dataToSave, ...REPLAY_OPTIONS });
  // Only a quiz needs a clear yes: to an answer within a video, the server may reply with nothing.
  if (!quizId) return true;
  const answer = parseJson(reply);
  throwIfRefused(answer);
  if (answer && dataToSave && isStillSignedIn(user)) {
    rememberSubmission(quizPlace(quizId, ownerQuery(row)), parseJson(dataToSave)!);
  }
  if (answer && !dataToSave) {
    if (isStillSignedIn(user)) rememberSentStart(quizPlace(quizId, ownerQuery(row)));
    const state = await fetchQuizState(quizId, row);
    if (isStillSignedIn(user)) await confirmStart(database, user, row, state, progress, false);
  }
  return Boolean(answer);
}

/** The server will never take these answers: deletes the quiz's completion report, and shows an alert. */
async function discardAnswers(
  database: SqlDatabase,
  user: AppUser,
  quizId: number | string,
  answers: RequestContent,
  state: QuizState,
  resumeRecord: unknown,
  refusal: unknown,
) {
  for (const row of await rowsOf<QueuedUsage>(database, user, 'AnalyticsSyncData')) {
    const isOfQuiz = row.activityType === ActivityTypes.QUIZ && String(row.activityId) === String(quizId);
    if (!isOfQuiz || readCompletionFlag(row) !== 'true') continue;
    await deleteRow(database, 'AnalyticsSyncData', row);
  }
  await forgetSubmittedQuiz(database, user, quizId);
  await storeQuizState(database, user, quizId, answers, state);
  // If the attempt can still be handed in, the learner continues with the answers that are on this device.
  // `state` may be some seconds old, from before a start that was just sent.
  const place = quizPlace(quizId, ownerQuery(answers));
  const isStartSent = wasStartSent(place);
  if ((isStartSent || readNumber(state.participantStatus, 0) === UNDER_WAY) && resumeRecord) {
    await database.run(
      'INSERT OR REPLACE INTO quizSavedData (id, userName, dbPointer, quizData, updatedOn) VALUES (?, ?, ?, ?, ?)',
      [quizId, user.userName, user.dbPointer, String(resumeRecord), Date.now()],
    );
  }
  // If the connection was lost before the app noticed, the module may have remembered the quiz as completed.
  forgetOwnWrites();
  if (isStartSent) rememberSentStart(place);
  const { status, statusText } = refusal as AjaxFailure;
  // Leave out the reply: it may hold personal data.
  void LogHelper.logError({ componentName: 'Offline answers', errorMsg: `${status} ${statusText}` });
  showAlert({ message: CurrentLanguage.Language.activity.quiz.offlineAnswersRefused });
  fireRefreshEvents('sentOfflineWork');
  // Refresh an open module: it still shows the quiz as completed.
  AppEvents.fire('refreshAfterQuizV2Complete');
}

/**
 * Whether a queued start or queued answers can be deleted although sending them has failed. After an error,
 * the server may have them anyway. A refusal means that the quiz was begun or handed in on another device, or
 * has ended. But while the state of the quiz is unknown, they stay: a gateway may have refused them. Answers
 * within a video have no such state, so a refusal is enough.
 */
async function isNoLongerNeeded(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  failure: unknown,
  progress: Progress,
): Promise<boolean> {
  const isRefused = isNo(failure);
  const answers = parseJson(row.dataToSave);
  if (answers?.interactiveVideoId) return isRefused;
  const quizId = quizOf(row);
  if (!quizId) return false;
  const state = await fetchQuizState(quizId, row);
  if (!state || !isStillSignedIn(user)) return false;
  const participantStatus = readNumber(state.participantStatus, 0);
  // The server has taken a start only if its attempt is under way: "handed in" refers to an earlier attempt.
  const isTaken = participantStatus === (answers ? HANDED_IN : UNDER_WAY);
  if (isRefused && answers && !isTaken) {
    const resumeRecord = progress.overtaken.has(row.id) ? null : answers.metaData;
    await discardAnswers(database, user, quizId, row, state, resumeRecord, failure);
  }
  const isBegun = participantStatus === UNDER_WAY || participantStatus === HANDED_IN;
  // Try a refused start a few more times: without it, its answers would be lost, too.
  const mayPass = isRefused && !answers && !isBegun;
  if (mayPass && !(await hasFailedTooOften(database, row))) return false;
  const isSettled = isRefused || isTaken;
  if (isSettled && !answers) await confirmStart(database, user, row, state, progress, isRefused);
  return isSettled;
}

/**
 * Sends queued requests, the oldest first. A row is deleted only when the server has taken it, or when it is no
 * longer needed: so the app can be closed at any moment.
 */
export async function replayRequests(database: SqlDatabase, user: AppUser): Promise<void> {
  const progress: Progress = { countsBefore: new Map(), overtaken: new Set() };
  const skipped = new Set<string>();
  for (const row of await rowsOf<QueuedRequest>(database, user, 'PresistSyncData')) {
    const activity = activityOf(row);
    if (skipped.has(activity)) continue;
    if (!canStillSend(row, user)) return;
    let isDone = false;
    try {
      isDone = await sendRequest(database, user, row, progress);
    } catch (failure) {
      if (isCutOff(failure)) return;
      // Later requests may build on this one, so they wait after an error. They don't wait after a refusal, because
      // the server would refuse this one again each time.
      if (!isNo(failure) && !(await hasFailedTooOften(database, row))) return;
      isDone = await isNoLongerNeeded(database, user, row, failure, progress);
    }
    if (isDone) await deleteRow(database, 'PresistSyncData', row);
    // Skip the activity's other requests: without a quiz's start, the server would refuse the answers.
    else if (activity) skipped.add(activity);
  }
}
