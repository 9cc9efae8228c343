import { buildSettings } from './buildSettings';
import { postReport } from './postReport';

interface RemoteLogSettings {
  logglyKey: string;
  tag: string;
}

export interface RemoteLogTracker {
  /** Takes the settings in the first call, and a log record in each later one. */
  push(record: RemoteLogSettings | Record<string, unknown>): void;
}

const isSettings = (record: object): record is RemoteLogSettings => 'logglyKey' in record && 'tag' in record;

/** Sends nothing while the build names no log collector (`REMOTE_LOG_URL`) or the settings hold no key. */
export function createRemoteLogTracker(): RemoteLogTracker {
  let target = '';
  return {
    push: (record) => {
      if (isSettings(record)) {
        const { logglyKey, tag } = record;
        const base = buildSettings.REMOTE_LOG_URL.replace(/\/+$/, '');
        target =
          base && logglyKey
            ? `${base}/inputs/${encodeURIComponent(logglyKey)}/tag/${encodeURIComponent(tag)}/`
            : '';
        return;
      }
      if (!target) return;
      // A log that cannot be written must not stop the app, and has nowhere else to go.
      postReport(target, JSON.stringify(record)).catch(() => undefined);
    },
  };
}
