import { forgetOwnWrites, noteOwnWrite, withOwnWrites } from '../../../core/requests/ownWrites';
import type { ResultRecord, StatusRecord } from '../records';

const placeOf = (quizId: string) => `themed quiz ${quizId}`;
const countAttempts = (result: StatusRecord['lastQuizResult']) => result?.summaryResult?.length ?? 0;

/**
 * Remembers the result of a quiz that was handed in. For some seconds, the server may still call it under way,
 * and the device no longer has the session of that attempt: it would seem to be that of another device.
 */
export const noteResult = (quizId: string, result: ResultRecord) =>
  noteOwnWrite<StatusRecord>(placeOf(quizId), (status) => {
    const { isProcessing, isStarting, lastQuizResult } = status;
    const isKnown = lastQuizResult && countAttempts(lastQuizResult) >= countAttempts(result);
    return isKnown && !isProcessing && !isStarting ? status : { lastQuizResult: result };
  });

export const withOwnResult = (quizId: string, status: StatusRecord) => withOwnWrites(placeOf(quizId), status);

/** Call this once the next attempt is under way. */
export const forgetResult = (quizId: string) => forgetOwnWrites(placeOf(quizId));
