import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../../../core/requests/ownWrites';
import type { ResultRecord, StatusRecord } from '../records';
import type { AttemptAddress } from '../requests';

type Place = Omit<AttemptAddress, 'participantRoomId'>;
type InSession<Part> = Part & { sessionId: string };

/** Several activities may have the same quiz, each with its own attempts. */
const placeOf = ({ quizId, moduleId, activityId }: Place) =>
  `themed quiz ${quizId} in ${moduleId}/${activityId}`;
const countAttempts = (result: StatusRecord['lastQuizResult']) => result?.summaryResult?.length ?? 0;

/**
 * Remembers the result of a quiz that was handed in. For some seconds, the server may still call it under way:
 * it would start anew or, as the device may have forgotten its session, seem to be that of another device.
 */
export const rememberResult = ({ sessionId: own, ...place }: InSession<Place>, result: ResultRecord) =>
  rememberOwnWrite<InSession<StatusRecord>>(placeOf(place), (status) => {
    const { sessionId, isProcessing, isStarting, lastQuizResult } = status;
    // An attempt that this device has under way in another session is the next one.
    if (isStarting && sessionId !== own) return status;
    const attempts = countAttempts(result);
    const isKnown = lastQuizResult && countAttempts(lastQuizResult) >= attempts;
    // Once the server has counted this attempt, what is under way is the next one.
    const isCurrent = attempts > 0 || !(isProcessing || isStarting);
    return isKnown && isCurrent ? status : { sessionId, lastQuizResult: result };
  });

export const withOwnResult = (
  { sessionId, ...place }: InSession<Place>,
  status: StatusRecord,
): StatusRecord => withOwnWrites(placeOf(place), { ...status, sessionId });

/** Call this when the next attempt is started. */
export const forgetResult = (place: Place) => forgetOwnWrites(placeOf(place));
