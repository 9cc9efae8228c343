import { buildSettings } from './buildSettings';
import { network } from './network';
import { postReport } from './postReport';

interface RemoteLogSettings {
  logglyKey: string;
  tag: string;
}

export interface RemoteLogTracker {
  /** Takes the settings in the first call, and a log record in each later one. */
  push(record: RemoteLogSettings | Record<string, unknown>): void;
}

const MAX_WAITING = 50;
/** For how many milliseconds the same error isn't sent again, and how many errors are remembered for that. */
const REPEAT_AFTER = 60_000;
const MAX_REMEMBERED = 50;

const isSettings = (record: object): record is RemoteLogSettings => 'logglyKey' in record && 'tag' in record;

/**
 * Sends nothing while the build names no log collector (`REMOTE_LOG_URL`) or the settings hold no key. Records that
 * don't arrive wait in memory until another one has arrived, or until the connection is back. The same error is sent
 * only once a minute: some happen at every step.
 */
export function createRemoteLogTracker(): RemoteLogTracker {
  let target = '';
  let waiting: string[] = [];
  let sentErrors: { error: string; time: number }[] = [];

  const isRepeated = ({ logSender, exception }: Record<string, unknown>) => {
    if (!exception) return false;
    const error = JSON.stringify([logSender, exception]);
    const time = performance.now();
    sentErrors = sentErrors.filter((sent) => time - sent.time < REPEAT_AFTER);
    if (sentErrors.some((sent) => sent.error === error)) return true;
    sentErrors = [...sentErrors, { error, time }].slice(-MAX_REMEMBERED);
    return false;
  };

  const arrives = async (record: string) => {
    const status = await postReport(target, record).catch(() => 0);
    return status !== 0 && status !== 429 && status < 500;
  };

  const sendWaiting = async () => {
    for (let record = waiting.shift(); record !== undefined; record = waiting.shift()) {
      if (await arrives(record)) continue;
      waiting = [record, ...waiting].slice(-MAX_WAITING);
      return;
    }
  };

  const send = async (record: Record<string, unknown>) => {
    if (isRepeated(record)) return;
    const json = JSON.stringify(record);
    if (await arrives(json)) await sendWaiting();
    else waiting = [...waiting, json].slice(-MAX_WAITING);
  };

  return {
    push: (record) => {
      if (isSettings(record)) {
        const { logglyKey, tag } = record;
        const base = buildSettings.REMOTE_LOG_URL.replace(/\/+$/, '');
        target =
          base && logglyKey
            ? `${base}/inputs/${encodeURIComponent(logglyKey)}/tag/${encodeURIComponent(tag)}/`
            : '';
        if (target) network.subscribe(({ isConnected }) => void (isConnected && sendWaiting()));
        return;
      }
      // A log that can't be written must not stop the app, and has nowhere else to go.
      if (target) send(record).catch(() => undefined);
    },
  };
}
