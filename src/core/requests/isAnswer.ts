import type { AjaxFailure } from './AjaxCaller';
import { mayHaveArrived } from './creatingOnce';
import { isRefusal } from './isRefusal';
import { HTTP_STATUS_CODES } from './statusCodes';

/** Whether the server itself has replied, even with an error: the request has not got lost on the way. */
export const isAnswer = (failure: unknown): boolean =>
  isRefusal(failure) ||
  ((failure as AjaxFailure).status >= HTTP_STATUS_CODES.INTERNAL_SERVER_ERROR && !mayHaveArrived(failure));
