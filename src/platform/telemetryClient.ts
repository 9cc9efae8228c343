import { keyValueStorage } from './keyValueStorage';
import { postReport } from './postReport';

/** One thing to report, as initializers see it just before it is sent. */
export interface TelemetryItem {
  kind: 'Event' | 'Message' | 'Exception';
  time: string;
  data: {
    properties?: Record<string, unknown>;
    measurements?: Record<string, number>;
    [field: string]: unknown;
  };
}

type TelemetryInitializer = (item: TelemetryItem) => void;

interface TelemetryPlugin {
  identifier: string;
}

export interface TelemetryConfig {
  instrumentationKey?: string;
  /** "InstrumentationKey=…;IngestionEndpoint=https://…/". */
  connectionString?: string;
  extensions?: TelemetryPlugin[];
  extensionConfig?: Record<string, unknown>;
  [option: string]: unknown;
}

export interface TelemetryClient {
  /** Starts the client; what was recorded before goes with the first report. */
  loadAppInsights(): void;
  addTelemetryInitializer(initializer: TelemetryInitializer): void;
  setAuthenticatedUserContext(userId: string, accountId?: string, store?: boolean): void;
  clearAuthenticatedUserContext(): void;
  trackEvent(event: {
    name: string;
    properties?: Record<string, unknown>;
    measurements?: Record<string, number>;
  }): void;
  trackTrace(trace: { message: string; severityLevel?: number; properties?: Record<string, unknown> }): void;
  trackException(failure: {
    exception: unknown;
    severityLevel?: number;
    properties?: Record<string, unknown>;
  }): void;
  flush(): void;
}

const USER_KEY = '@KorvalTelemetry:user';
const SEND_AFTER = 15_000;
const MAX_WAITING = 500;

const part = (connectionString: string, name: string) =>
  connectionString.match(new RegExp(`(?:^|;)\\s*${name}=([^;]*)`, 'i'))?.[1].trim() ?? '';

function describe(exception: unknown) {
  const { name, message, stack } =
    exception instanceof Error ? exception : { name: 'Error', message: String(exception), stack: '' };
  return [{ typeName: name, message, hasFullStack: Boolean(stack), stack }];
}

/** Collects items and posts them in groups to the connection string's address; without an address nothing leaves the device. */
export function createTelemetryClient({ config }: { config: TelemetryConfig }): TelemetryClient {
  const connectionString = config.connectionString ?? '';
  const key = config.instrumentationKey || part(connectionString, 'InstrumentationKey');
  const address = part(connectionString, 'IngestionEndpoint').replace(/\/+$/, '');
  const initializers: TelemetryInitializer[] = [];
  let user: { userId: string; accountId?: string } | null = null;
  let waiting: object[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isLoaded = false;
  let isUserKnown = false;

  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    if (!isLoaded || waiting.length === 0) return;
    const sent = waiting;
    waiting = [];
    const keep = () => {
      waiting = [...sent, ...waiting].slice(-MAX_WAITING);
    };
    postReport(`${address}/v2/track`, JSON.stringify(sent)).then((status) => {
      if (status >= 500 || status === 429) keep();
    }, keep);
  };

  const record = (kind: TelemetryItem['kind'], data: TelemetryItem['data']) => {
    if (!address || !key) return;
    const item: TelemetryItem = { kind, time: new Date().toISOString(), data };
    for (const initialize of initializers) initialize(item);
    waiting.push({
      name: `Microsoft.ApplicationInsights.${item.kind}`,
      time: item.time,
      iKey: key,
      tags: user ? { 'ai.user.authUserId': user.userId, 'ai.user.accountId': user.accountId } : {},
      data: { baseType: `${item.kind}Data`, baseData: { ver: 2, ...item.data } },
    });
    waiting = waiting.slice(-MAX_WAITING);
    timer ??= setTimeout(flush, SEND_AFTER);
  };

  return {
    loadAppInsights: () => {
      isLoaded = true;
      keyValueStorage
        .getItem(USER_KEY)
        .then((stored) => {
          if (stored && !isUserKnown) user = JSON.parse(stored);
        })
        .catch(() => undefined);
    },
    addTelemetryInitializer: (initializer) => void initializers.push(initializer),
    setAuthenticatedUserContext: (userId, accountId, store = false) => {
      isUserKnown = true;
      user = { userId, accountId };
      if (store) keyValueStorage.setItem(USER_KEY, JSON.stringify(user)).catch(() => undefined);
    },
    clearAuthenticatedUserContext: () => {
      isUserKnown = true;
      user = null;
      keyValueStorage.removeItem(USER_KEY).catch(() => undefined);
    },
    trackEvent: ({ name, properties, measurements }) => record('Event', { name, properties, measurements }),
    trackTrace: ({ message, severityLevel, properties }) =>
      record('Message', { message, severityLevel, properties }),
    trackException: ({ exception, severityLevel, properties }) =>
      record('Exception', { exceptions: describe(exception), severityLevel, properties }),
    flush,
  };
}
