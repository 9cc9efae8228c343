import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

/** A server may also refuse inside a reply that is a success by its status: that fails like any other. */
export function refuseNo(reply: any) {
  if (reply !== false && reply?.status !== false) return;
  const refusal: AjaxFailure = {
    status: HTTP_STATUS_CODES.OK,
    statusText: 'Refused',
    responseText: JSON.stringify(reply),
  };
  throw refusal;
}
