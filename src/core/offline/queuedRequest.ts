import { parseJson } from '../lib/parseJson';
import type { MethodType } from '../requests/AjaxCaller';

export interface QueuedRequest {
  id: string;
  serviceUrl: string;
  callType: MethodType;
  dataToSave: string;
  failures: number;
}

export type RequestContent = Pick<QueuedRequest, 'serviceUrl' | 'dataToSave'>;

/** The quiz that a queued request starts or answers; undefined for all other requests. */
export function quizOf({ serviceUrl, dataToSave }: RequestContent): number | string | undefined {
  return parseJson(dataToSave)?.quizId ?? serviceUrl.match(/\/startParticipantQuiz\/([^/?]+)/)?.[1];
}

/**
 * Options for the requests of a replay. With `outlivesSession`, they get a reply even after a logout:
 * otherwise the replay would never end, and the next one waits for its end. `isOfflineEnabled` must stay off:
 * a cached reply would look like the server's.
 */
export const REPLAY_OPTIONS = { suppressEvents: true, outlivesSession: true };

/** The query that names the quiz's course. Partners number their quizzes themselves, so ids can repeat. */
export const ownerQuery = ({ serviceUrl }: Pick<QueuedRequest, 'serviceUrl'>) =>
  serviceUrl.split('?')[1] ?? '';

/** The query that names a partner's course; "" for all others, whose activities the server finds without it. */
export function partnerQuery(request: Pick<QueuedRequest, 'serviceUrl'>): string {
  const query = ownerQuery(request);
  return query.includes('isHostedModule=true') ? query : '';
}
