import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

/** A server may also refuse inside a reply that is a success by its status. */
export const saysNo = (reply: any): boolean => reply === false || reply?.status === false;

/** Has such a refusal fail like any other. */
export function refuseNo(reply: unknown) {
  if (!saysNo(reply)) return;
  const refusal: AjaxFailure = {
    status: HTTP_STATUS_CODES.OK,
    statusText: 'Refused',
    responseText: JSON.stringify(reply),
  };
  throw refusal;
}
