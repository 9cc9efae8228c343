import { type Moment, passedSince, thisMoment } from '../../../core/dates/measuredTime';
import { forgetOwnWrites, LAG, rememberOwnWrite, withOwnWrites } from '../../../core/requests/ownWrites';
import type { ResultRecord, StatusRecord } from '../records';
import type { AttemptAddress } from '../requests';

type Place = Omit<AttemptAddress, 'participantRoomId'>;
type InSession<Part> = Part & { sessionId: string };

/** Several activities may have the same quiz, each with its own attempts. */
const placeOf = ({ quizId, moduleId, activityId }: Place) =>
  `themed quiz ${quizId} in ${moduleId}/${activityId}`;
const handInOf = (quizId: string) => `hand-in of themed quiz ${quizId}`;
const countAttempts = (result: StatusRecord['lastQuizResult']) => result?.summaryResult?.length ?? 0;

/**
 * Remembers the result of a quiz that was handed in. For some seconds, the server may still say that the
 * attempt is under way: the quiz would start again or, as the device may have forgotten its session, seem to
 * be open on another device.
 */
export function rememberResult({ sessionId: own, ...place }: InSession<Place>, result: ResultRecord) {
  const handIn = { at: thisMoment(), activityId: place.activityId };
  rememberOwnWrite(handInOf(place.quizId), () => handIn);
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
}

/**
 * Milliseconds for which an attempt that seems to be under way may be the one that was just handed in from another
 * activity: some servers count the attempts of all activities with the quiz together.
 */
export function timeInDoubt({ quizId, activityId }: Place): number {
  const handIn = withOwnWrites<{ at: Moment; activityId: number } | null>(handInOf(quizId), null);
  return handIn && handIn.activityId !== activityId ? Math.max(0, LAG - passedSince(handIn.at)) : 0;
}

export const withOwnResult = (
  { sessionId, ...place }: InSession<Place>,
  status: StatusRecord,
): StatusRecord => withOwnWrites(placeOf(place), { ...status, sessionId });

/** Call this when the next attempt is started. */
export const forgetResult = (place: Place) => forgetOwnWrites(placeOf(place));
