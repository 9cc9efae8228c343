import { AppHelper } from '../core/AppHelper';
import { describeFailure } from '../core/telemetry/describeFailure';
import { LogHelper } from '../core/telemetry/LogHelper';

/** What browsers and phones say when a request or a file with code gets lost. */
const LOST =
  /failed to fetch|fetch failed|load failed|network.?(error|request|issues)|aborted|imported module|module script/i;

/**
 * Logs a failure: the stack of a fault in the code, but only the status of a failed request, because the reply may
 * hold personal data. Whatever gets lost while the device is offline is left out.
 */
export function logFailure(componentName: string, failure: unknown) {
  if (!AppHelper.getOnlineStatus() && LOST.test(describeFailure(failure).text)) return;
  LogHelper.logError({ componentName, error: failure }).catch(() => undefined);
}
