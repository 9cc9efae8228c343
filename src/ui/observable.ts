import { useSyncExternalStore } from 'react';

/** A value outside the components. Those that use it re-render when it changes. */
export function observable<Value>(initial: Value) {
  let value = initial;
  const listeners = new Set<() => void>();
  const get = () => value;
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  };
  return {
    get,
    /** Returns a function that stops listening. */
    subscribe,
    set(next: Value) {
      value = next;
      for (const listener of [...listeners]) listener();
    },
    use: () => useSyncExternalStore(subscribe, get, get),
    /**
     * Re-renders only when one of these fields changes. They are compared as texts, so they have to be plain
     * values.
     */
    useOnly<Key extends keyof Value>(...keys: Key[]): Pick<Value, Key> {
      const read = () => keys.map((key) => String(value[key])).join();
      useSyncExternalStore(subscribe, read, read);
      return value;
    },
  };
}
