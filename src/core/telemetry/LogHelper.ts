import { buildSettings } from '../../platform/buildSettings';
import { deviceInfo } from '../../platform/device';
import { createRemoteLogTracker, type RemoteLogTracker } from '../../platform/remoteLog';
import { AppHelper } from '../AppHelper';
import { PlatformHelper } from '../device/PlatformHelper';
import { describeFailure, withoutAddresses, withoutPersonalData } from './describeFailure';
import { TelemetryHeaderHelper } from './TelemetryHeaderHelper';

export const LogType = { ERROR: 'ERROR', DEBUG: 'DEBUG', INFO: 'INFO' } as const;

interface ErrorEntry {
  logType?: (typeof LogType)[keyof typeof LogType];
  error?: any;
  errorMsg?: string;
  componentName: string;
  routeName?: string;
  params?: Record<string, unknown>;
}

type LogRecord = Record<string, unknown>;

let tracker: RemoteLogTracker | null = null;

function openTracker(): RemoteLogTracker {
  const opened = createRemoteLogTracker();
  opened.push({ logglyKey: buildSettings.REMOTE_LOG_TOKEN, tag: LogHelper.logTag });
  return opened;
}

/** A value that cannot be written as JSON must not stop the whole record. */
function toJson(value: unknown): string {
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}

/** Sends records to the remote log, except from development builds. */
export const LogHelper = {
  logTag: 'KorvalApp',

  get allowRemoteLog(): boolean {
    return !AppHelper.isDevMode;
  },

  get platformInfo(): LogRecord {
    return {
      platformName: PlatformHelper.getPlatformName(),
      platformVersion: Number.parseInt(String(deviceInfo.version), 10),
      appVersionCode: deviceInfo.buildNumber,
      appVersionName: deviceInfo.versionName,
      deviceBrand: deviceInfo.brand,
      deviceModel: deviceInfo.model,
    };
  },

  getBundleVersion: (): Promise<string> => AppHelper.fetchBundleVersion(),

  async defaultParams(): Promise<LogRecord> {
    const bundleVersionInfo = await LogHelper.getBundleVersion();
    const user = AppHelper.getAppUser();
    const now = new Date();
    return {
      host: deviceInfo.applicationName,
      userName: user?.userName,
      userAgentString: toJson({ ...LogHelper.platformInfo, bundleVersionInfo }),
      dbPointer: user?.dbPointer || AppHelper.getDbPointer(),
      timestampUTC: now.toUTCString(),
      timestampLocal: now.toString(),
    };
  },

  async logError(entry: ErrorEntry): Promise<void> {
    if (!LogHelper.allowRemoteLog) return;
    const { logType = LogType.ERROR, error, errorMsg, componentName, routeName = '', params = {} } = entry;
    // Another screen may be open by the time that the other fields are known.
    const { screenName, flowId } = TelemetryHeaderHelper.getContext();
    const { text, calls } = describeFailure(error);
    const isError = logType === LogType.ERROR;
    const componentStack = isError ? withoutAddresses(error?.componentStack ?? '') : '';
    const place = isError ? componentStack.trim().split('\n', 1)[0] : `in ${componentName} at ${routeName}`;
    LogHelper.logPush({
      ...(await LogHelper.defaultParams()),
      level: logType,
      logSender: componentName,
      exception: {
        exceptionMessage: errorMsg ? withoutPersonalData(errorMsg) : text,
        exceptionType: `Error Occured ${place}`,
        stacktrace: [componentStack, calls && `${text}\n${calls}`].filter(Boolean).join('\n'),
      },
      additionalInfo: { eventName: toJson(params), screenName, flowId },
    });
  },

  async logInfo(record: LogRecord): Promise<void> {
    if (!LogHelper.allowRemoteLog) return;
    LogHelper.logPush({ ...(await LogHelper.defaultParams()), level: LogType.INFO, ...record });
  },

  logPush(record: LogRecord): void {
    tracker ??= openTracker();
    tracker.push(record);
  },
};
