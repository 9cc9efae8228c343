import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { LogHelper } from '../core/telemetry/LogHelper';

/** Logs a failure, but only its status: the reply may hold personal data. */
export function logFailure(componentName: string, failure: unknown) {
  const { status = 0, statusText = String(failure) } = (failure ?? {}) as Partial<AjaxFailure>;
  LogHelper.logError({ componentName, errorMsg: `${status} ${statusText}`.trim() }).catch(() => undefined);
}
