import type { SqlDatabase } from '../../platform/sql';
import type { AppUser } from '../session/types';

/** The last attempt at a quiz whose start was sent from this device, by the server's count. */
export interface StartedAttempt {
  /** The count before the start. */
  countBefore: number;
  /** The count since then: some servers count an attempt from its start. Null until a look has shown it under way. */
  attemptCount: number | null;
}

/** What a copy says of its attempt. Those of other apps and earlier versions may lack both. */
interface Counted {
  attemptCount?: number;
  countBefore?: number;
}

export const noteStartedAttempt = (
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
  { countBefore, attemptCount }: StartedAttempt,
) =>
  database.run(
    `INSERT OR REPLACE INTO StartedAttempts (id, userName, dbPointer, countBefore, attemptCount)
     VALUES (?, ?, ?, ?, ?)`,
    [quizId, userName, dbPointer, countBefore, attemptCount],
  );

export async function readStartedAttempt(
  database: SqlDatabase,
  { userName, dbPointer }: AppUser,
  quizId: number | string,
): Promise<StartedAttempt | undefined> {
  const [started] = await database.all<StartedAttempt>(
    'SELECT countBefore, attemptCount FROM StartedAttempts WHERE id = ? AND userName = ? AND dbPointer = ?',
    [quizId, userName, dbPointer],
  );
  return started;
}

/** The server's count of the attempt that a copy is of, as far as it is known. */
export function countOf({ attemptCount, countBefore }: Counted, started: StartedAttempt | null | undefined) {
  const isStarted = countBefore !== undefined && countBefore === started?.countBefore;
  return attemptCount ?? (isStarted ? (started.attemptCount ?? undefined) : undefined);
}

/**
 * The same for answers that wait to be handed in; where it is not known, the highest that it can be. When another
 * device had gone on before their start arrived, they are of an earlier attempt.
 */
export function queuedCountOf(copy: Counted, started: StartedAttempt | undefined) {
  const { countBefore } = copy;
  if (countBefore === undefined) return copy.attemptCount;
  const isPast = started !== undefined && countBefore < started.countBefore;
  return countOf(copy, started) ?? (isPast ? countBefore : countBefore + 1);
}

/** Whether an attempt that a look shows as handed in is the copy's: a late look still shows the one before. */
export const isHandedInWith = ({ countBefore = 0 }: Counted, count: number) =>
  countBefore === 0 || count > countBefore;
