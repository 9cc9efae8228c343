import type { SqlDatabase } from '../../platform/sql';
import { ActivityTypes } from '../activityTypes';
import { parseJson } from '../lib/parseJson';
import { readNumber, readRecords } from '../lib/readValues';
import { getJson } from '../requests/request';
import { baseUrl } from '../services/modularRouting';
import type { AppUser } from '../session/types';
import { getApiMethodByActivityType } from './activityPaths';
import { ownerQuery, type QueuedRequest, quizOf, REPLAY_OPTIONS, type RequestContent } from './queuedRequest';
import { isHandedInWith, queuedCountOf, readStartedAttempt, rememberStartedAttempt } from './startedAttempts';

/** Values of a quiz's `participantStatus` on the server. */
export const UNDER_WAY = 2;
export const HANDED_IN = 3;

export interface QuizState {
  participantStatus?: unknown;
  attemptCount?: unknown;
  /** The attempt as a device has last saved it on the server: a `ResumeRecord` as JSON. */
  metaData?: string | null;
  questionAnswers: unknown[];
}

/** Asks the server of a queued request for the state of its quiz. Null when the server does not send it. */
export async function fetchQuizState(
  quizId: number | string,
  row: RequestContent,
): Promise<QuizState | null> {
  const path = `${getApiMethodByActivityType(ActivityTypes.QUIZ, quizId)}&${ownerQuery(row)}`;
  const [server] = row.serviceUrl.split(/(?:modular\/)?api\/quiz\//);
  const state = await getJson<QuizState | null>(baseUrl(server, path), REPLAY_OPTIONS).catch(() => null);
  return Array.isArray(state?.questionAnswers) ? state : null;
}

/** The attempt counts in the `ResumeRecord` that goes with answers. Those of other apps may lack them. */
const attemptCountsOf = (
  answers: { metaData?: string | null } | null | undefined,
): Partial<Record<string, number>> => parseJson(answers?.metaData) ?? {};

/**
 * The server's attempt count before the start of the attempt that `state` shows. A device has saved it with
 * the attempt, as the server does not send it; undefined if what is saved belongs to another attempt.
 */
function savedCountBefore(state: QuizState): number | undefined {
  const { attemptCount, countBefore } = attemptCountsOf(state);
  return attemptCount === readNumber(state.attemptCount, 0) ? countBefore : undefined;
}

/**
 * Whether an attempt comes before the one on the server. Compares the server's own attempt counts, because an
 * attempt that was started but never saved has no `ResumeRecord` there.
 */
const isEarlier = (attempt: number | undefined, count: unknown) =>
  attempt !== undefined && attempt < readNumber(count, 0);

export interface Progress {
  /** Quiz id → the server's attempt count before the start that this replay has sent. */
  countsBefore: Map<string, number | undefined>;
  /** Ids of queued answers that would hand in the next attempt, which another device has begun. */
  overtaken: Set<string>;
}

/**
 * The server's attempt count before a queued start. An earlier try may have reached the server although its
 * reply was lost; then the count already includes this start. That is so if it is at most one higher than
 * before that try, and nothing is answered yet.
 */
export async function readCountBeforeStart(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  quizId: number | string,
) {
  const state = await fetchQuizState(quizId, row);
  if (!state) return undefined;
  const count = readNumber(state.attemptCount, 0);
  const isAnswered =
    state.metaData || readRecords(state.questionAnswers).some((one) => one.participantAnswerData);
  const [noted] = await database.all<{ count: number }>('SELECT count FROM CountsBeforeStart WHERE id = ?', [
    row.id,
  ]);
  const isUnderWay = readNumber(state.participantStatus, 0) === UNDER_WAY;
  const savedCount = isUnderWay ? savedCountBefore(state) : undefined;
  if (savedCount !== undefined) return savedCount;
  const started = isUnderWay ? await readStartedAttempt(database, user, quizId) : undefined;
  // The attempt was started on this device if the server's count is still the one remembered since its start.
  const isOwn = started && (started.attemptCount ?? count) === count;
  const countBefore = noted?.count ?? (isOwn ? started.countBefore : undefined);
  if (countBefore !== undefined && count <= countBefore + 1 && !isAnswered) return countBefore;
  await database.run('INSERT OR REPLACE INTO CountsBeforeStart (id, count) VALUES (?, ?)', [row.id, count]);
  return count;
}

/** Stores the server's state of a quiz. Otherwise it would open offline as this device has left it. */
export const storeQuizState = (
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
  row: RequestContent,
  state: object,
) =>
  database.run(
    `UPDATE ServiceResponses SET responseText = ?
     WHERE userName = ? AND dbPointer = ? AND instr(serviceUrl, ?) > 0 AND instr(serviceUrl, ?) > 0`,
    [
      JSON.stringify(state),
      userName,
      dbPointer,
      `${getApiMethodByActivityType(ActivityTypes.QUIZ, quizId)}&`,
      ownerQuery(row),
    ],
  );

/**
 * For a start that has reached the server. Stores the server's count for this attempt, which tells it from
 * the next one that another device may begin. `state` may be some seconds old and show the attempt before.
 */
export async function confirmStart(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  state: QuizState | null,
  { countsBefore }: Progress,
  isRefused: boolean,
) {
  const quizId = quizOf(row)!;
  const countBefore = countsBefore.get(String(quizId));
  if (countBefore === undefined) return;
  const count = readNumber(state?.attemptCount, 0);
  const participantStatus = readNumber(state?.participantStatus, 0);
  const isHandedIn = isRefused && participantStatus === HANDED_IN;
  // While the count is 0, only the first attempt can have been handed in.
  const isCountOfAttempt = participantStatus === UNDER_WAY || (isHandedIn && count === 0);
  const attemptCount = isCountOfAttempt && count >= countBefore ? count : null;
  await rememberStartedAttempt(database, user, quizId, { countBefore, attemptCount });
  if (!state || !isHandedIn) return;
  const { userName, dbPointer } = user;
  const ofQuiz = 'quizSavedData WHERE id = ? AND userName = ? AND dbPointer = ?';
  const [stored] = await database.all<{ quizData: string }>(`SELECT quizData FROM ${ofQuiz}`, [
    quizId,
    userName,
    dbPointer,
  ]);
  if (!stored || !isHandedInWith(parseJson(stored.quizData) ?? {}, count)) return;
  await database.run(`DELETE FROM ${ofQuiz}`, [quizId, userName, dbPointer]);
  await storeQuizState(database, user, quizId, row, state);
}

/** Whether another device has begun the next attempt, which these queued answers would hand in. */
export async function isOvertaken(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  { countsBefore }: Progress,
): Promise<boolean> {
  const quizId = quizOf(row)!;
  const queued = attemptCountsOf(parseJson(row.dataToSave));
  const countBefore = countsBefore.get(String(quizId));
  // If this replay has just sent the start of the attempt, compare with the count before it: some servers
  // raise the count at the start.
  if (countBefore !== undefined) return isEarlier(queued.attemptCount ?? queued.countBefore, countBefore);
  const queuedCount = queuedCountOf(queued, await readStartedAttempt(database, user, quizId));
  const state = queuedCount === undefined ? null : await fetchQuizState(quizId, row);
  if (!state) return false;
  // `countBefore` comes from the page on which the learner pressed the start button. That page may have been
  // open for a long time, so an attempt's own count is preferred.
  const savedCount = queued.attemptCount === undefined ? savedCountBefore(state) : undefined;
  const areBothKnown = savedCount !== undefined && queued.countBefore !== undefined;
  return areBothKnown
    ? isEarlier(queued.countBefore, savedCount)
    : isEarlier(queuedCount, state.attemptCount);
}
