import { onPageMessage } from './pageMessages';
import type {
  DatabaseEvent,
  DatabaseQuery,
  DatabaseReference,
  RealtimeDatabase,
  Snapshot,
} from './realtimeDatabase';

type Tree = Record<string, unknown>;

interface Bounds {
  last?: number;
  endAt?: string;
}

interface Watch {
  path: string[];
  bounds: Bounds;
  event: DatabaseEvent;
  listener: (snapshot: Snapshot) => void;
  /** What it was told last: texts by child key, or the whole value's text under "". */
  told: Map<string, string> | null;
}

const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null;
const segments = (path: string) => path.split('/').filter(Boolean);

// Whole numbers first, by value; then texts.
const isNumber = (key: string) => /^(0|-?[1-9]\d*)$/.test(key);
function byKey(left: string, right: string): number {
  if (isNumber(left) && isNumber(right)) return Number(left) - Number(right);
  if (isNumber(left) !== isNumber(right)) return isNumber(left) ? -1 : 1;
  return left < right ? -1 : left > right ? 1 : 0;
}

/** As it is stored: nulls and what holds nothing leave no trace. */
function stored(value: unknown): unknown {
  if (!isTree(value)) return value ?? null;
  const entries = Object.keys(value)
    .sort(byKey)
    .map((key) => [key, stored(value[key])] as const)
    .filter(([, child]) => child !== null);
  return entries.length > 0 ? Object.fromEntries(entries) : null;
}

function read(root: unknown, path: string[]): unknown {
  return path.reduce<unknown>((node, key) => (isTree(node) ? (node[key] ?? null) : null), root);
}

function write(node: unknown, [key, ...rest]: string[], value: unknown): unknown {
  if (key === undefined) return value;
  const children = isTree(node) ? node : {};
  return { ...children, [key]: write(children[key], rest, value) };
}

function within(value: unknown, { last, endAt }: Bounds): unknown {
  if (!isTree(value) || (last === undefined && endAt === undefined)) return value;
  let keys = Object.keys(value).sort(byKey);
  if (endAt !== undefined) keys = keys.filter((key) => byKey(key, endAt) <= 0);
  if (last !== undefined) keys = keys.slice(-last);
  return keys.length > 0 ? Object.fromEntries(keys.map((key) => [key, value[key]])) : null;
}

let counter = 0;
const newKey = () =>
  `-${Date.now().toString(36).padStart(9, '0')}${(counter++).toString(36).padStart(6, '0')}`;

export function createMemoryDatabase(): RealtimeDatabase {
  let root: unknown = null;
  let isStarted = false;
  let isConnected = false;
  let onDisconnect: { path: string[]; value: unknown }[] = [];
  const watches = new Set<Watch>();
  const connectionListeners = new Set<(isConnected: boolean) => void>();

  const tell = (watch: Watch) => {
    const value = within(read(root, watch.path), watch.bounds);
    const key = watch.path.at(-1) ?? '';
    const before = watch.told;
    if (watch.event === 'value') {
      const text = JSON.stringify(value);
      if (before?.get('') === text) return;
      watch.told = new Map([['', text]]);
      watch.listener({ key, value });
      return;
    }
    const children = isTree(value) ? value : {};
    watch.told = new Map(Object.keys(children).map((child) => [child, JSON.stringify(children[child])]));
    const report = (child: string, childValue: unknown) => watch.listener({ key: child, value: childValue });
    if (watch.event === 'childRemoved') {
      for (const [child, text] of before ?? []) if (!(child in children)) report(child, JSON.parse(text));
      return;
    }
    for (const [child, text] of watch.told) {
      const isNew = !before?.has(child);
      if (watch.event === 'childAdded' ? isNew : before && !isNew && before.get(child) !== text) {
        report(child, children[child]);
      }
    }
  };

  const put = (path: string[], value: unknown) => {
    root = stored(write(root, path, value));
    for (const watch of [...watches]) if (watches.has(watch)) tell(watch);
  };

  const query = (path: string[], bounds: Bounds): DatabaseQuery => ({
    get: async () => ({ key: path.at(-1) ?? '', value: within(read(root, path), bounds) as any }),
    on: (event, listener) => {
      const watch: Watch = { path, bounds, event, listener, told: null };
      watches.add(watch);
      tell(watch);
      return () => void watches.delete(watch);
    },
    limitToLast: (last) => query(path, { ...bounds, last }),
    endAt: (endAt) => query(path, { ...bounds, endAt }),
  });

  const reference = (path: string[]): DatabaseReference => ({
    ...query(path, {}),
    key: path.at(-1) ?? '',
    path: `/${path.join('/')}`,
    child: (more) => reference([...path, ...segments(more)]),
    push: (value) => {
      const child = [...path, newKey()];
      put(child, value);
      return reference(child);
    },
    set: async (value) => put(path, value),
    update: async (values) => {
      for (const [key, value] of Object.entries(values)) put([...path, ...segments(key)], value);
    },
    remove: async () => put(path, null),
    setOnDisconnect: async (value) => void onDisconnect.push({ path, value }),
  });

  const connect = (wanted: boolean) => {
    if (isConnected === wanted) return;
    isConnected = wanted;
    if (!wanted) {
      const writes = onDisconnect;
      onDisconnect = [];
      for (const { path, value } of writes) put(path, value);
    }
    for (const listener of [...connectionListeners]) listener(isConnected);
  };

  return {
    get isStarted() {
      return isStarted;
    },
    start: () => {
      if (isStarted) return;
      isStarted = true;
      connect(true);
      // Plays the other side of a chat in a browser.
      onPageMessage<{ type: string; action?: string; path: string; value: unknown }>(
        'korval:database',
        ({ action, path, value }) => {
          if (action === 'push') reference(segments(path)).push(value);
          else put(segments(path), value);
        },
      );
    },
    goOnline: () => connect(true),
    goOffline: () => connect(false),
    signIn: async () => undefined,
    signOut: async () => undefined,
    ref: (path) => reference(segments(path)),
    onConnectionChange: (listener) => {
      connectionListeners.add(listener);
      listener(isConnected);
      return () => void connectionListeners.delete(listener);
    },
  };
}
