import { useSyncExternalStore } from 'react';
import { DateFormatHelper } from '../core/dates/DateFormatHelper';
import { dayjs } from '../core/dates/dayjs';
import { appState } from '../platform/appState';

const today = () => DateFormatHelper.formatDate();

const listeners = new Set<() => void>();
let stop = () => {};

const tell = () => {
  for (const listener of [...listeners]) listener();
};

/** Calls the listeners at midnight, and when the app comes back: its timers stand still in the background. */
function start() {
  let timer: ReturnType<typeof setTimeout>;
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(look, dayjs().endOf('day').diff() + 1);
  };
  const look = () => {
    tell();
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
 * Today's date, such as "2026-03-05". Whatever shows "today" or "2 days ago" uses it to re-render on the next
 * day.
 */
export const useToday = (): string => useSyncExternalStore(subscribe, today, today);
