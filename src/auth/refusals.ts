import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';

const COME_BACK_LATER = [408, 429];
const NO_REPLY = ['TypeError', 'AbortError'];

interface Failure {
  status?: number;
  name?: string;
}

/** Whether a server said no. One that is broken, busy or out of reach has not judged anything. */
export const isRefusal = (failure: unknown): boolean => {
  const { status = 0 } = (failure ?? {}) as Failure;
  return status >= 400 && status < 500 && !COME_BACK_LATER.includes(status);
};

/** Whether a request failed without anybody's judgement. */
export const isUnanswered = (failure: unknown): boolean => {
  const { status, name = '' } = (failure ?? {}) as Failure;
  return status === undefined ? NO_REPLY.includes(name) : !isRefusal(failure);
};

/** What to tell somebody whose question no server has judged. */
export function unansweredText(): string {
  const { common, login } = CurrentLanguage.Language;
  return AppHelper.getOnlineStatus() ? login.serviceUnavailable : common.alert.offlineAlert;
}
