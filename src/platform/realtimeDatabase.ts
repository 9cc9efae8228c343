import { deleteApp, type FirebaseApp, initializeApp } from 'firebase/app';
import {
  type Auth,
  connectAuthEmulator,
  initializeAuth,
  inMemoryPersistence,
  signInWithCustomToken,
  signOut,
} from 'firebase/auth';
import * as client from 'firebase/database';
import { buildSettings } from './buildSettings';

// The clients weigh half a megabyte: import this file only from code that `import()` loads.

interface Snapshot<Value = any> {
  key: string;
  /** Null where nothing is stored; children are in key order. */
  value: Value | null;
}

type DatabaseEvent = 'value' | 'childAdded' | 'childChanged' | 'childRemoved';

export interface DatabaseQuery {
  get<Value = any>(): Promise<Snapshot<Value>>;
  /**
   * Calls the listener with the stored data first, then at every change. Returns a function that
   * unsubscribes. After `onRefused` nothing more comes.
   */
  on<Value = any>(
    event: DatabaseEvent,
    listener: (snapshot: Snapshot<Value>) => void,
    onRefused?: (error: Error) => void,
  ): () => void;
  /** The last children in key order. */
  limitToLast(count: number): DatabaseQuery;
  /** The children in key order up to this key, itself included. */
  endAt(key: string): DatabaseQuery;
}

export interface DatabaseReference extends DatabaseQuery {
  readonly key: string;
  child(path: string): DatabaseReference;
  /** A child with a new key; nothing is stored until `set`. The keys sort by when they were made. */
  push(): DatabaseReference;
  /** Resolves when the server has stored the value. Offline, that happens after the next connection. */
  set(value: unknown): Promise<void>;
  /** Sets the named children and leaves the others. */
  update(values: Record<string, unknown>): Promise<void>;
  remove(): Promise<void>;
  /** Has the server store this value when the connection is lost. */
  setOnDisconnect(value: unknown): Promise<void>;
}

interface DatabaseConfig {
  databaseURL: string;
  apiKey: string;
  authDomain?: string;
  projectId?: string;
  storageBucket?: string;
  messagingSenderId?: string;
  /** Address of a sign-in server that replaces the hosted service. */
  signInServer?: string;
}

export interface RealtimeDatabase {
  readonly isStarted: boolean;
  start(config?: DatabaseConfig): void;
  goOnline(): void;
  goOffline(): void;
  /** Listeners and writes that start during the sign-in wait until it has finished. */
  signIn(token: string): Promise<void>;
  /** Also drops all writes that are still waiting: the next user would send them. */
  signOut(): Promise<void>;
  ref(path: string): DatabaseReference;
  /** Calls the listener with the current state first. Returns a function that unsubscribes. */
  onConnectionChange(listener: (isConnected: boolean) => void): () => void;
}

/** Placeholder in a value to store: the server replaces it with its own time, in milliseconds. */
export const SERVER_TIME = client.serverTimestamp();

// Call this once, before any database is opened. The alternative to web sockets is only for old browsers.
client.forceWebSockets();

const builtConfig = (): DatabaseConfig => ({
  databaseURL: buildSettings.CHAT_DATABASE_URL,
  apiKey: buildSettings.CHAT_API_KEY,
  authDomain: buildSettings.CHAT_AUTH_DOMAIN,
  projectId: buildSettings.CHAT_PROJECT_ID,
  storageBucket: buildSettings.CHAT_STORAGE_BUCKET,
  messagingSenderId: buildSettings.CHAT_SENDER_ID,
  signInServer: buildSettings.CHAT_SIGN_IN_SERVER,
});

const listen = {
  value: client.onValue,
  childAdded: client.onChildAdded,
  childChanged: client.onChildChanged,
  childRemoved: client.onChildRemoved,
};

/** Escapes characters that the service refuses in keys: ids may contain them. */
const toPath = (path: string) =>
  path.replace(/[.#$[\]]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/** Removes `undefined`, which the service refuses anywhere in a value. */
const stored = (value: unknown) => (value === undefined ? null : JSON.parse(JSON.stringify(value)));

const read = (snapshot: client.DataSnapshot): Snapshot => ({
  key: snapshot.key ?? '',
  // A getter, because building a large value takes a long time: listeners may skip it. `exportVal`, because
  // `val` turns children with whole-number keys into a list.
  get value() {
    return snapshot.exportVal();
  },
});

const query = (ref: client.DatabaseReference, bounds: client.QueryConstraint[]): DatabaseQuery => {
  const target = bounds.length > 0 ? client.query(ref, client.orderByKey(), ...bounds) : ref;
  return {
    get: async () => read(await client.get(target)),
    on: (event, listener, onRefused) =>
      listen[event](target, (snapshot) => listener(read(snapshot)), onRefused),
    limitToLast: (count) => query(ref, [...bounds, client.limitToLast(count)]),
    endAt: (key) => query(ref, [...bounds, client.endAt(key)]),
  };
};

const reference = (ref: client.DatabaseReference): DatabaseReference => ({
  ...query(ref, []),
  key: ref.key ?? '',
  child: (path) => reference(client.child(ref, toPath(path))),
  push: () => reference(client.child(ref, client.push(ref).key!)),
  set: (value) => client.set(ref, stored(value)),
  update: (values) => client.update(ref, stored(values)),
  remove: () => client.remove(ref),
  setOnDisconnect: (value) => client.onDisconnect(ref).set(stored(value)),
});

let count = 0;

export function createRealtimeDatabase(): RealtimeDatabase {
  let started: { app: FirebaseApp; auth: Auth; database: client.Database } | undefined;
  let isWanted = true;
  let signIns = 0;
  const running = () => {
    if (!started) throw new Error('The database has not been started');
    return started;
  };

  const begin = ({ signInServer, ...options }: DatabaseConfig) => {
    const app = initializeApp(options, `chat${count++}`);
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    if (signInServer) connectAuthEmulator(auth, signInServer, { disableWarnings: true });
    return { app, auth, database: client.getDatabase(app) };
  };
  let settings: DatabaseConfig;

  return {
    get isStarted() {
      return started !== undefined;
    },
    start: (config = builtConfig()) => {
      if (started) return;
      settings = config;
      started = begin(config);
    },
    goOnline: () => {
      isWanted = true;
      client.goOnline(running().database);
    },
    goOffline: () => {
      isWanted = false;
      client.goOffline(running().database);
    },
    signIn: async (token) => {
      const { auth, database } = running();
      const own = ++signIns;
      // The server refuses listeners that arrive before the end of the sign-in, for good.
      client.goOffline(database);
      try {
        await signInWithCustomToken(auth, token);
      } finally {
        if (own === signIns && isWanted) client.goOnline(database);
      }
    },
    signOut: async () => {
      const { app, auth } = running();
      started = begin(settings);
      await signOut(auth);
      await deleteApp(app);
    },
    ref: (path) => reference(client.ref(running().database, toPath(path))),
    onConnectionChange: (listener) =>
      client.onValue(client.ref(running().database, '.info/connected'), (snapshot) =>
        listener(snapshot.val() === true),
      ),
  };
}

export const realtimeDatabase: RealtimeDatabase = createRealtimeDatabase();
