import type { SqlDatabase } from '../../platform/sql';
import { ActivityTypes } from '../activityTypes';
import { parseJson } from '../lib/parseJson';
import { readNumber, readRecords } from '../lib/readValues';
import { getJson } from '../requests/request';
import { baseUrl } from '../services/modularRouting';
import type { AppUser } from '../session/types';
import { getApiMethodByActivityType } from './activityPaths';
import { OWN_WAY, ownerIn, type QueuedRequest, quizOf, type Sent } from './queuedRequest';
import { isHandedInWith, noteStartedAttempt, queuedCountOf, readStartedAttempt } from './startedAttempts';

/** Where the server has a quiz. */
export const UNDER_WAY = 2;
export const HANDED_IN = 3;

export interface QuizState {
  participantStatus?: unknown;
  attemptCount?: unknown;
  /** JSON text of the copy that was saved last. */
  metaData?: string | null;
  questionAnswers: unknown[];
}

/** How the server of a queued request has its quiz; nothing when it does not say. */
export async function askForState(quizId: number | string, row: Sent): Promise<QuizState | null> {
  const path = `${getApiMethodByActivityType(ActivityTypes.QUIZ, quizId)}&${ownerIn(row)}`;
  const [server] = row.serviceUrl.split(/(?:modular\/)?api\/quiz\//);
  const state = await getJson(baseUrl(server, path), OWN_WAY).catch(() => null);
  return Array.isArray(state?.questionAnswers) ? state : null;
}

/** Of which attempt answers are; nothing for what earlier versions have written. */
const attemptOf = (
  answers: { metaData?: string | null } | null | undefined,
): Partial<Record<string, number>> => parseJson(answers?.metaData) ?? {};

/** The server's count before the attempt that it shows, as the device that has saved it there knows it. */
function savedCountBefore(state: QuizState): number | undefined {
  const { attemptCount, countBefore } = attemptOf(state);
  return attemptCount === readNumber(state.attemptCount, 0) ? countBefore : undefined;
}

/** By the server's own count: an attempt that was only begun has no record there. */
const isEarlier = (attempt: number | undefined, count: unknown) =>
  attempt !== undefined && attempt < readNumber(count, 0);

export interface Progress {
  /** The server's count of each quiz, as it was before the start that is sent now. */
  counts: Map<string, number | undefined>;
  /** Answers that would hand in the next attempt, which another device has begun. */
  overtaken: Set<string>;
}

/**
 * The server's count before a start. An earlier try may have arrived, from this queue or as the connection went: then
 * the next one finds its own start counted, and nothing answered.
 */
export async function readCountBeforeStart(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  quizId: number | string,
) {
  const state = await askForState(quizId, row);
  if (!state) return undefined;
  const count = readNumber(state.attemptCount, 0);
  const isAnswered =
    state.metaData || readRecords(state.questionAnswers).some((one) => one.participantAnswerData);
  const [kept] = await database.all<{ count: number }>('SELECT count FROM CountsBeforeStart WHERE id = ?', [
    row.id,
  ]);
  const isUnderWay = readNumber(state.participantStatus, 0) === UNDER_WAY;
  const saved = isUnderWay ? savedCountBefore(state) : undefined;
  if (saved !== undefined) return saved;
  const sent = isUnderWay ? await readStartedAttempt(database, user, quizId) : undefined;
  const countBefore = kept?.count ?? (sent?.attemptCount === null ? sent.countBefore : undefined);
  if (countBefore !== undefined && count <= countBefore + 1 && !isAnswered) return countBefore;
  await database.run('INSERT OR REPLACE INTO CountsBeforeStart (id, count) VALUES (?, ?)', [row.id, count]);
  return count;
}

/** Opened offline, the quiz would still be there as the device has left it. */
export const keepState = (
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
  row: Sent,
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
      ownerIn(row),
    ],
  );

/**
 * The server has a start that was queued: from now on its count tells the attempt from the next one, which another
 * device may begin. The look may be late, and still show the attempt before.
 */
export async function settleStart(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  state: QuizState | null,
  { counts }: Progress,
  isRefused: boolean,
) {
  const quizId = quizOf(row)!;
  const countBefore = counts.get(String(quizId));
  if (countBefore === undefined) return;
  const count = readNumber(state?.attemptCount, 0);
  const participantStatus = readNumber(state?.participantStatus, 0);
  const isHandedIn = isRefused && participantStatus === HANDED_IN;
  // Without a count, the first attempt is the only one that can have been handed in.
  const isItsCount = participantStatus === UNDER_WAY || (isHandedIn && count === 0);
  const attemptCount = isItsCount && count >= countBefore ? count : null;
  await noteStartedAttempt(database, user, quizId, { countBefore, attemptCount });
  if (!state || !isHandedIn) return;
  const { userName, dbPointer } = user;
  const ofQuiz = 'quizSavedData WHERE id = ? AND userName = ? AND dbPointer = ?';
  const [copy] = await database.all<{ quizData: string }>(`SELECT quizData FROM ${ofQuiz}`, [
    quizId,
    userName,
    dbPointer,
  ]);
  if (!copy || !isHandedInWith(parseJson(copy.quizData) ?? {}, count)) return;
  await database.run(`DELETE FROM ${ofQuiz}`, [quizId, userName, dbPointer]);
  await keepState(database, user, quizId, row, state);
}

/** Another device has gone on to the next attempt, which these answers would hand in. */
export async function isOvertaken(
  database: SqlDatabase,
  user: AppUser,
  row: QueuedRequest,
  { counts }: Progress,
): Promise<boolean> {
  const quizId = quizOf(row)!;
  const copy = attemptOf(parseJson(row.dataToSave));
  const countBefore = counts.get(String(quizId));
  // A server may count an attempt from its start: the answers that follow one go by the count before it.
  if (countBefore !== undefined) return isEarlier(copy.attemptCount ?? copy.countBefore, countBefore);
  const attempt = queuedCountOf(copy, await readStartedAttempt(database, user, quizId));
  const state = attempt === undefined ? null : await askForState(quizId, row);
  if (!state) return false;
  // The count before a start is that of the page it was pressed on, which may have been open for long.
  const saved = copy.attemptCount === undefined ? savedCountBefore(state) : undefined;
  const areBothKnown = saved !== undefined && copy.countBefore !== undefined;
  return areBothKnown ? isEarlier(copy.countBefore, saved) : isEarlier(attempt, state.attemptCount);
}
