// What the stand-ins for native modules answer, by module and member; all others answer nothing.
import { randomBytes, randomUUID } from 'node:crypto';
import { DatabaseSync } from 'node:sqlite';

const window = { width: 390, height: 844, scale: 3, fontScale: 1 };
const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

const storage = () => {
  const items = new Map();
  return {
    multiGet: (keys, done) =>
      done(
        null,
        keys.map((key) => [key, items.get(key) ?? null]),
      ),
    multiSet: (pairs, done) => {
      for (const [key, value] of pairs) items.set(key, value);
      done(null);
    },
    multiRemove: (keys, done) => {
      for (const key of keys) items.delete(key);
      done(null);
    },
    getAllKeys: (done) => done(null, [...items.keys()]),
  };
};

const database = {
  NativeDatabase: {
    create() {
      this.database = new DatabaseSync(':memory:');
    },
    execAsync(source) {
      this.database.exec(source);
    },
    prepareAsync(statement, source) {
      statement.statement = this.database.prepare(source);
    },
    closeAsync() {
      this.database.close();
    },
  },
  NativeStatement: {
    runAsync(_, values) {
      const parameters = Object.values(values).map((value) =>
        typeof value === 'boolean' ? Number(value) : value,
      );
      this.rows = this.statement.all(...parameters).map((row) => Object.values(row));
      return { lastInsertRowId: 0, changes: 0, firstRowValues: this.rows.shift() ?? [] };
    },
    getAllAsync() {
      return this.rows;
    },
    getColumnNamesAsync() {
      return this.statement.columns().map(({ name }) => name);
    },
  },
};

/** Requests to the servers. Unlike browsers, phones allow requests to all origins. */
const network = {
  NativeRequest: {
    create(response) {
      this.response = response;
      this.calledOff = new AbortController();
    },
    cancel() {
      this.calledOff.abort();
    },
    async start(url, { method, headers, redirect }, body) {
      const { signal } = this.calledOff;
      const reply = await fetch(url, { method, headers, redirect, signal, body: body && Buffer.from(body) });
      this.response.reply = reply;
      this.response.bytes = new Uint8Array(await reply.arrayBuffer());
    },
  },
  NativeResponse: {
    get _rawHeaders() {
      return [...this.reply.headers];
    },
    get status() {
      return this.reply.status;
    },
    get statusText() {
      return this.reply.statusText;
    },
    get url() {
      return this.reply.url;
    },
    text() {
      return new TextDecoder().decode(this.bytes);
    },
    arrayBuffer() {
      return this.bytes;
    },
    startStreaming() {
      return this.bytes;
    },
  },
};

/** `notices`: an array that gets the notifications that the app shows. */
export function createAnswers(platform, { manifest, notices }) {
  const isAndroid = platform === 'android';
  return {
    expo: {
      ExponentConstants: { manifest: isAndroid ? JSON.stringify(manifest) : manifest },
      ExpoSQLite: { ...database, defaultDatabaseDirectory: '/data/SQLite' },
      ExpoFetchModule: network,
      ExpoCrypto: { getRandomValues: (array) => array.set(randomBytes(array.length)), randomUUID },
      ExpoPushTokenManager: { getDevicePushTokenAsync: `${platform}-device` },
      ExpoNotificationScheduler: {
        scheduleNotificationAsync: (id, content) => void notices.push({ id, ...content }),
      },
      ExpoNotificationPresenter: { getPresentedNotificationsAsync: [] },
      ExpoTaskManager: { EVENT_NAME: 'TaskManager.executeTask', isAvailableAsync: true },
      ExpoNotificationPermissionsModule: { getPermissionsAsync: granted, requestPermissionsAsync: granted },
    },
    turbo: {
      PlatformConstants: {
        getConstants: {
          reactNativeVersion: { major: 0, minor: 88, patch: 0 },
          ...(isAndroid
            ? { Version: 36, Release: '16', uiMode: 'normal' }
            : { osVersion: '26.0', interfaceIdiom: 'phone' }),
        },
      },
      DeviceInfo: {
        getConstants: {
          Dimensions: { window, screen: window, windowPhysicalPixels: window, screenPhysicalPixels: window },
        },
      },
      NativeDOMCxx: { getBoundingClientRect: [0, 0, window.width, window.height] },
      PermissionsAndroid: { checkPermission: true, requestPermission: 'granted' },
      I18nManager: { getConstants: { isRTL: false, doLeftAndRightSwapInRTL: true } },
      SourceCode: { getConstants: { scriptURL: 'file:///app/main.jsbundle' } },
      AppState: {
        getConstants: { initialAppState: 'active' },
        getCurrentAppState: (done) => done({ app_state: 'active' }),
      },
      NativeMicrotasksCxx: { queueMicrotask },
      NativeIdleCallbacksCxx: {
        requestIdleCallback: (run) =>
          void setTimeout(() => run({ didTimeout: false, timeRemaining: () => 50 })),
      },
      NativePerformanceCxx: { now: () => performance.now(), getSupportedPerformanceEntryTypes: [] },
      NativeRNFBTurboApp: {
        getConstants: {
          NATIVE_FIREBASE_APPS: [{ appConfig: { name: '[DEFAULT]' }, options: {} }],
          FIREBASE_RAW_JSON: '{}',
        },
      },
      NativeRNFBTurboMessaging: { getToken: 'firebase-device' },
      RNCAsyncStorage: storage(),
      RNCNetInfo: {
        getCurrentState: { type: 'wifi', isConnected: true, isInternetReachable: true, details: {} },
      },
      RNGestureHandlerModule: { installUIRuntimeBindings: true },
    },
  };
}
