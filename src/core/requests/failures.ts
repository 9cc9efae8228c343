import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

/*
 * What a failed request means:
 *
 *                  | no reply | 200 with a "no" | 401, 408, 429 | other 4xx | 500, 501 | from 502 on
 *   hasReply       |          |        x        |       x       |     x     |    x     |      x
 *   isRefusal      |          |                 |               |     x     |          |
 *   isNo           |          |        x        |               |     x     |          |
 *   isFault        |          |                 |               |           |    x     |
 *   mayHaveArrived |    x     |                 |               |           |          |      x
 *   cannotSendNow  |    x     |                 |       x       |           |          |
 */

const {
  OK,
  BAD_REQUEST,
  UNAUTHORIZED,
  REQUEST_TIMEOUT,
  TOO_MANY_REQUESTS,
  INTERNAL_SERVER_ERROR,
  BAD_GATEWAY,
  SERVICE_UNAVAILABLE,
} = HTTP_STATUS_CODES;
const NOT_NOW: number[] = [UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS];

/** 0 when no reply arrived. */
const statusOf = (failure: unknown) => (failure as Partial<AjaxFailure> | undefined)?.status || 0;

/** Whether anything has replied, if only a gateway. Otherwise, nobody knows what the server has done. */
export const hasReply = (failure: unknown) => statusOf(failure) !== 0;

/** Whether the server has understood the request and refused it: it would refuse the same request again. */
export function isRefusal(failure: unknown): boolean {
  const status = statusOf(failure);
  return status >= BAD_REQUEST && status < INTERNAL_SERVER_ERROR && !NOT_NOW.includes(status);
}

/** Whether the server has refused, even with a success as its HTTP status. */
export const isNo = (failure: unknown) => isRefusal(failure) || statusOf(failure) === OK;

/** Whether the server itself has failed. */
export const isFault = (failure: unknown) =>
  statusOf(failure) >= INTERNAL_SERVER_ERROR && !mayHaveArrived(failure);

/** Whether the server may have done what was asked: no reply came, or only a gateway has replied. */
export const mayHaveArrived = (failure: unknown) => !hasReply(failure) || statusOf(failure) >= BAD_GATEWAY;

/** Whether nothing can be sent now: no reply came, the session has ended, or the server asks to wait. */
export const cannotSendNow = (failure: unknown) => !hasReply(failure) || NOT_NOW.includes(statusOf(failure));

/** Whether an app-wide alert reports it: the session has ended, or the service isn't available. */
export const isToldByAlert = (failure: unknown) =>
  [UNAUTHORIZED, BAD_GATEWAY, SERVICE_UNAVAILABLE].some((status) => status === statusOf(failure));
