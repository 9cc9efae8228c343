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

export interface Snapshot<Value = any> {
  key: string;
  /** Null where nothing is stored; children stand in key order. */
  value: Value | null;
}

export type DatabaseEvent = 'value' | 'childAdded' | 'childChanged' | 'childRemoved';

export interface DatabaseQuery {
  get<Value = any>(): Promise<Snapshot<Value>>;
  /** Tells what is there first, then every change; the result ends it. Refused, it ends by itself. */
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
  /** A child under a new key, still to be set; such keys sort in the order in which they were made. */
  push(): DatabaseReference;
  /** Resolves once the server has stored it: without a connection, when there is one again. */
  set(value: unknown): Promise<void>;
  /** Sets the named children and leaves the others. */
  update(values: Record<string, unknown>): Promise<void>;
  remove(): Promise<void>;
  /** Has the server write this once the connection is lost. */
  setOnDisconnect(value: unknown): Promise<void>;
}

export interface DatabaseConfig {
  databaseURL: string;
  apiKey: string;
  authDomain?: string;
  projectId?: string;
  storageBucket?: string;
  messagingSenderId?: string;
  /** Signs in here in place of the hosted service. */
  signInServer?: string;
}

export interface RealtimeDatabase {
  readonly isStarted: boolean;
  start(config?: DatabaseConfig): void;
  goOnline(): void;
  goOffline(): void;
  /** What is listened to or written meanwhile waits for its end. */
  signIn(token: string): Promise<void>;
  /** Ends a person's sign-in, with all that still waits to be written: the next one would send it. */
  signOut(): Promise<void>;
  ref(path: string): DatabaseReference;
  /** Tells the present state first; the result ends it. */
  onConnectionChange(listener: (isConnected: boolean) => void): () => void;
}

/** Write this where the server's own time, in milliseconds, shall stand. */
export const SERVER_TIME = client.serverTimestamp();

// Before any address is used, and once for all: the other way in is for old browsers.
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

/** Ids may hold signs that the service refuses in keys. */
const toPath = (path: string) =>
  path.replace(/[.#$[\]]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/** The service refuses `undefined`, wherever it stands. */
const stored = (value: unknown) => (value === undefined ? null : JSON.parse(JSON.stringify(value)));

// Unlike `val`, this never turns children with whole-number keys into a list.
const read = (snapshot: client.DataSnapshot): Snapshot => ({
  key: snapshot.key ?? '',
  value: snapshot.exportVal(),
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
      // Listeners that reach the server before the sign-in has ended are refused for good.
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
