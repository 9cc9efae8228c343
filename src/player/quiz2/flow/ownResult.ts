import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../../../core/requests/ownWrites';
import type { ResultRecord, StatusRecord } from '../records';
import type { AttemptAddress } from '../requests';

type Place = Omit<AttemptAddress, 'participantRoomId'>;

/** Several activities may have the same quiz, each with its own attempts. */
const placeOf = ({ quizId, moduleId, activityId }: Place) =>
  `themed quiz ${quizId} in ${moduleId}/${activityId}`;
const countAttempts = (result: StatusRecord['lastQuizResult']) => result?.summaryResult?.length ?? 0;

/**
 * Remembers the result of a quiz that was handed in. For some seconds, the server may still call it under way,
 * and the device no longer has the session of that attempt: it would seem to be that of another device.
 */
export const rememberResult = (place: Place, result: ResultRecord) =>
  rememberOwnWrite<StatusRecord>(placeOf(place), (status) => {
    const { isProcessing, isStarting, lastQuizResult } = status;
    // The session of this attempt is gone, so what is under way on this device is the next one.
    if (isStarting) return status;
    const attempts = countAttempts(result);
    const isKnown = lastQuizResult && countAttempts(lastQuizResult) >= attempts;
    // Once the server has counted this attempt, what is under way is the next one.
    const isCurrent = attempts > 0 || !isProcessing;
    return isKnown && isCurrent ? status : { lastQuizResult: result };
  });

export const withOwnResult = (place: Place, status: StatusRecord) => withOwnWrites(placeOf(place), status);

/** Call this once the next attempt is under way. */
export const forgetResult = (place: Place) => forgetOwnWrites(placeOf(place));
