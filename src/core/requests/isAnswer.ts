import type { AjaxFailure } from './AjaxCaller';
import { mayHaveArrived } from './creatingOnce';
import { isRefusal } from './isRefusal';
import { HTTP_STATUS_CODES } from './statusCodes';

/** The server itself has answered, be it with a fault: the question has not got lost on the way, nor has it to wait. */
export const isAnswer = (failure: unknown): boolean =>
  isRefusal(failure) ||
  ((failure as AjaxFailure).status >= HTTP_STATUS_CODES.INTERNAL_SERVER_ERROR && !mayHaveArrived(failure));
