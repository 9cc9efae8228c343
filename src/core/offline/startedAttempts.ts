import type { SqlDatabase } from '../../platform/sql';
import type { AppUser } from '../session/types';

/*
 * A server's attempt count tells the attempts at a quiz apart, but servers raise it at different moments:
 *
 * | the server raises its count at   | before the start | under way | handed in | after the reset |
 * |----------------------------------|------------------|-----------|-----------|-----------------|
 * | the reset (the local back end)   | n                | n         | n         | n + 1           |
 * | the start                        | n                | n + 1     | n + 1     | n + 1           |
 * | the hand-in                      | n                | n         | n + 1     | n + 1           |
 *
 * Nothing shows which of them a server follows, so each comparison of counts has to hold for all three.
 */

/** The last attempt at a quiz that was started from this device. */
export interface StartedAttempt {
  /** The server's attempt count before the start. */
  countBefore: number;
  /** The server's attempt count since the start; null until the server has shown the attempt as under way. */
  attemptCount: number | null;
}

/** `countBefore` and `attemptCount` in a `ResumeRecord`; records of other apps may lack them. */
interface AttemptCounts {
  attemptCount?: number;
  countBefore?: number;
}

export const rememberStartedAttempt = (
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

/** The server's attempt count during the attempt that a record belongs to; undefined when it is unknown. */
export function countOf(
  { attemptCount, countBefore }: AttemptCounts,
  started: StartedAttempt | null | undefined,
) {
  const isStarted = countBefore !== undefined && countBefore === started?.countBefore;
  return attemptCount ?? (isStarted ? (started.attemptCount ?? undefined) : undefined);
}

/**
 * The server's attempt count during the attempt that queued answers belong to. If it is unknown, returns the
 * highest possible one, `countBefore + 1`. But if other devices made attempts before the queued start
 * arrived, returns `countBefore`, so that the answers count as those of an earlier attempt.
 */
export function queuedCountOf(queued: AttemptCounts, started: StartedAttempt | undefined) {
  const { countBefore } = queued;
  if (countBefore === undefined) return queued.attemptCount;
  const isPast = started !== undefined && countBefore < started.countBefore;
  return countOf(queued, started) ?? (isPast ? countBefore : countBefore + 1);
}

/**
 * Whether the attempt that the server shows as handed in is the one of this record. The server's reply may be
 * some seconds old and still show the attempt before.
 */
export const isHandedInWith = ({ countBefore = 0 }: AttemptCounts, count: number) =>
  countBefore === 0 || count > countBefore;
