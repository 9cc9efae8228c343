import { monotonicTime } from '../../core/dates/measuredTime';
import { describeFailure } from '../../core/telemetry/describeFailure';
import { logFailure } from '../../models/logFailure';

const MINUTE = 60_000;
const MAX_IN_A_MINUTE = 10;

let recent: { fault: string; time: number }[] = [];

/**
 * Logs an error that nothing has caught, but each fault only once a minute: one in a timer would flood the log. Its
 * text may change each time, so the place in the code decides.
 */
export function logUncaught(error: unknown) {
  // A request or a sound that the app itself has stopped
  if ((error as Error | undefined)?.name === 'AbortError') return;
  const time = monotonicTime();
  const { text, calls } = describeFailure(error);
  const fault = calls || text;
  recent = recent.filter((last) => time - last.time < MINUTE);
  if (recent.length === MAX_IN_A_MINUTE || recent.some((last) => last.fault === fault)) return;
  recent.push({ fault, time });
  logFailure('App', error);
}
