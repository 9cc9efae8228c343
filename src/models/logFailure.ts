import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { LogHelper } from '../core/telemetry/LogHelper';

/** For failures that the user is not told about. The reply itself stays out: it may hold personal data. */
export function logFailure(componentName: string, failure: unknown) {
  const { status = 0, statusText = String(failure) } = (failure ?? {}) as Partial<AjaxFailure>;
  LogHelper.logError({ componentName, errorMsg: `${status} ${statusText}`.trim() }).catch(() => undefined);
}
