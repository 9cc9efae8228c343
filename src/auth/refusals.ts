import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { isRefusal } from '../core/requests/isRefusal';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';

const NO_REPLY = ['TypeError', 'AbortError'];

interface Failure {
  status?: number;
  name?: string;
}

/** Before anybody is signed in, a 401 is a no like any other: the password or the code is wrong. */
export const isSignInRefusal = (failure: unknown): boolean =>
  isRefusal(failure) || (failure as Failure | undefined)?.status === HTTP_STATUS_CODES.UNAUTHORIZED;

/** Whether a request failed without anybody's judgement. */
export const isUnanswered = (failure: unknown): boolean => {
  const { status, name = '' } = (failure ?? {}) as Failure;
  return status === undefined ? NO_REPLY.includes(name) : !isSignInRefusal(failure);
};

/** What to tell somebody whose question no server has judged. */
export function unansweredText(): string {
  const { common, login } = CurrentLanguage.Language;
  return AppHelper.getOnlineStatus() ? login.serviceUnavailable : common.alert.offlineAlert;
}
