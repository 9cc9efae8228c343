import { parseJson } from '../lib/parseJson';
import type { MethodType } from '../requests/AjaxCaller';

export interface QueuedRequest {
  id: string;
  serviceUrl: string;
  callType: MethodType;
  dataToSave: string;
}

export type Sent = Pick<QueuedRequest, 'serviceUrl' | 'dataToSave'>;

/** Of which quiz a queued request is the start or the answers. */
export function quizOf({ serviceUrl, dataToSave }: Sent): number | string | undefined {
  return parseJson(dataToSave)?.quizId ?? serviceUrl.match(/\/startParticipantQuiz\/([^/?]+)/)?.[1];
}

/**
 * A replay sees to the session by itself, and the next one waits for its end. Nothing here is marked as
 * offline-enabled: an answer out of the cache would pass for the server's.
 */
export const OWN_WAY = { suppressEvents: true, outlivesSession: true };

/** Says whose quiz it is: partners' courses number theirs by themselves. */
export const ownerIn = ({ serviceUrl }: Sent) => serviceUrl.split('?')[1] ?? '';
