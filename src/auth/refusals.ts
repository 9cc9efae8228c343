import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { isRefusal } from '../core/requests/failures';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';

const NO_REPLY = ['TypeError', 'AbortError'];

interface Failure {
  status?: number;
  name?: string;
}

/** During a sign-in, a 401 means a wrong password or code: it counts as a refusal like any other. */
export const isSignInRefusal = (failure: unknown): boolean =>
  isRefusal(failure) || (failure as Failure | undefined)?.status === HTTP_STATUS_CODES.UNAUTHORIZED;

/** Whether a request failed without a decision by the server: the connection or the server is down. */
export const isUnanswered = (failure: unknown): boolean => {
  const { status, name = '' } = (failure ?? {}) as Failure;
  return status === undefined ? NO_REPLY.includes(name) : !isSignInRefusal(failure);
};

/** The message for a request that got no answer. */
export function unansweredText(): string {
  const { common, login } = CurrentLanguage.Language;
  return AppHelper.getOnlineStatus() ? login.serviceUnavailable : common.alert.offlineAlert;
}
