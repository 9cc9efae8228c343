import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

/** What a reply fails with that is a success by its status alone. */
export const refusalOf = (reply: unknown, statusText = 'Refused'): AjaxFailure => ({
  status: HTTP_STATUS_CODES.OK,
  statusText,
  responseText: JSON.stringify(reply) ?? '',
});

/** A server may also refuse inside a reply that is a success by its status. */
export const saysNo = (reply: any): boolean => reply === false || reply?.status === false;

/** Has such a refusal fail like any other. */
export function refuseNo(reply: unknown) {
  if (saysNo(reply)) throw refusalOf(reply);
}

/** The same for what only has to be done: there, a bare `false` may say that nothing had to change. */
export function refuseFailed(reply: unknown) {
  if (reply !== false) refuseNo(reply);
}
