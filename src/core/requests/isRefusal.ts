import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

const { BAD_REQUEST, UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS, INTERNAL_SERVER_ERROR } =
  HTTP_STATUS_CODES;
const NOT_NOW: number[] = [UNAUTHORIZED, REQUEST_TIMEOUT, TOO_MANY_REQUESTS];

/** Whether the server has understood the request and refused it: it would refuse the same request again. */
export function isRefusal(failure: unknown): boolean {
  const status = (failure as AjaxFailure | undefined)?.status ?? 0;
  return status >= BAD_REQUEST && status < INTERNAL_SERVER_ERROR && !NOT_NOW.includes(status);
}
