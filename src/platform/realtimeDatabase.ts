import { createMemoryDatabase } from './memoryDatabase';

export interface Snapshot<Value = any> {
  key: string;
  /** Null where nothing is stored; children stand in key order. */
  value: Value | null;
}

export type DatabaseEvent = 'value' | 'childAdded' | 'childChanged' | 'childRemoved';

export interface DatabaseQuery {
  get<Value = any>(): Promise<Snapshot<Value>>;
  /** Tells what is there first, then every change; the result ends it. */
  on<Value = any>(event: DatabaseEvent, listener: (snapshot: Snapshot<Value>) => void): () => void;
  /** The last children in key order. */
  limitToLast(count: number): DatabaseQuery;
  /** The children in key order up to this key, itself included. */
  endAt(key: string): DatabaseQuery;
}

export interface DatabaseReference extends DatabaseQuery {
  readonly key: string;
  readonly path: string;
  child(path: string): DatabaseReference;
  /** Adds a child under a new key; such keys sort in the order in which they were made. */
  push(value: unknown): DatabaseReference;
  set(value: unknown): Promise<void>;
  /** Sets the named children and leaves the others. */
  update(values: Record<string, unknown>): Promise<void>;
  remove(): Promise<void>;
  /** Has the server write this once the connection is lost. */
  setOnDisconnect(value: unknown): Promise<void>;
}

export interface RealtimeDatabase {
  readonly isStarted: boolean;
  start(config: Record<string, string>): void;
  goOnline(): void;
  goOffline(): void;
  signIn(token: string): Promise<void>;
  signOut(): Promise<void>;
  ref(path: string): DatabaseReference;
  /** Tells the present state first; the result ends it. */
  onConnectionChange(listener: (isConnected: boolean) => void): () => void;
}

/** Lives in memory, for this run of the app alone. A client of a hosted database goes in its place. */
export const realtimeDatabase: RealtimeDatabase = createMemoryDatabase();
