import { useSyncExternalStore } from 'react';
import { appState } from '../platform/appState';

const MINUTE = 60_000;

const listeners = new Set<() => void>();
let stop = () => {};

const notify = () => {
  for (const listener of [...listeners]) listener();
};

/** Calls the listeners as each minute begins, and when the app comes back: timers stop in the background. */
function start() {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(look, MINUTE - (Date.now() % MINUTE));
  };
  const look = () => {
    notify();
    wait();
  };
  const stopListening = appState.subscribe((state) => state === 'active' && look());
  wait();
  stop = () => {
    clearTimeout(timer);
    stopListening();
  };
}

function subscribe(listener: () => void) {
  if (listeners.size === 0) start();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stop();
  };
}

/**
 * What `read` makes of the present time, such as "12 minutes ago". Re-renders only when that changes, so that
 * each row of a long list can use it.
 */
export const useNow = <Value extends string | number | boolean>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read, read);
