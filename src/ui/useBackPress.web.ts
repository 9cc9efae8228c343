import { useEffect, useRef } from 'react';
import type { BackPressHandler } from './useBackPress';

interface HistoryEntries extends EventTarget {
  currentEntry: { index: number } | null;
}

const handlers: (() => boolean)[] = [];
const visited = { before: 0, now: 0 };
let isReturning = false;
/** Steps that the navigator asked for meanwhile: two ways at once would lose one of them. */
let laterSteps = 0;
let isListening = false;
/** The navigator itself goes back in the history when a screen is closed: that is no press. */
let isFollowing = false;

const entries = () => (window as { navigation?: HistoryEntries }).navigation;
let go: (steps: number) => void;

function follow(steps: number) {
  isFollowing = true;
  go(steps);
}

const press = () => [...handlers].reverse().some((handler) => handler());

function hearEscape(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented) return;
  if (press()) event.preventDefault();
}

function hearEntry() {
  visited.before = visited.now;
  visited.now = entries()?.currentEntry?.index ?? 0;
}

/** The browser has gone back already when it says so: for a press that was taken, the address is brought back. */
function hearHistory(event: PopStateEvent) {
  if (isReturning) {
    isReturning = false;
    event.stopImmediatePropagation();
    if (laterSteps !== 0) follow(laterSteps);
    laterSteps = 0;
    return;
  }
  if (isFollowing) {
    isFollowing = false;
    return;
  }
  // Browsers that do not tell the way are taken to go back by one.
  const steps = entries() ? visited.before - visited.now : 1;
  if (steps <= 0 || !press()) return;
  event.stopImmediatePropagation();
  isReturning = true;
  go(steps);
}

/** Called before the navigator is drawn: of two listeners the first one hears the browser's Back first. */
export function listenForBackPress() {
  if (isListening) return;
  isListening = true;
  visited.now = entries()?.currentEntry?.index ?? 0;
  const { history } = window;
  go = history.go.bind(history);
  history.go = (steps = 0) => {
    if (isReturning) laterSteps = steps;
    else follow(steps);
  };
  entries()?.addEventListener('currententrychange', hearEntry);
  document.addEventListener('keydown', hearEscape);
  // Ahead of the navigator, which would leave the screen.
  window.addEventListener('popstate', hearHistory, true);
}

export function useBackPress(handler: BackPressHandler, isActive = true) {
  const newest = useRef(handler);
  useEffect(() => {
    newest.current = handler;
  });
  useEffect(() => {
    if (!isActive) return;
    listenForBackPress();
    const handle = () => newest.current() === true;
    handlers.push(handle);
    return () => {
      handlers.splice(handlers.indexOf(handle), 1);
    };
  }, [isActive]);
}
