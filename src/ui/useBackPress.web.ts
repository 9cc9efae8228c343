import { useEffect, useRef } from 'react';
import type { BackPressHandler } from './useBackPress';
import { useIsInFront } from './useIsInFront';

interface HistoryEntries extends EventTarget {
  currentEntry: { index: number } | null;
  entries(): { key: string }[];
  traverseTo(key: string): Record<'committed' | 'finished', Promise<unknown>>;
}

const handlers: (() => boolean)[] = [];
let hearLast: BackPressHandler | undefined;
const visited = { before: 0, now: 0 };
/** How far the browser is being sent forward again, before anybody hears of the press. */
let returning = 0;
/** Steps that the navigator asked for meanwhile: two ways at once would lose one of them. */
let laterSteps = 0;
let isListening = false;
/** The navigator itself goes back in the history when a screen is closed: that is no press. */
let isFollowing = false;

const entries = () => (window as { navigation?: HistoryEntries }).navigation;
let goInHistory: (steps: number) => void;

/** A page in a frame leaves steps of its own in the history: only its entries tell them from the app's. */
function go(steps: number) {
  const all = entries();
  const target = all?.entries()[(all.currentEntry?.index ?? 0) + steps];
  if (!all || !target) {
    goInHistory(steps);
    return;
  }
  const { committed, finished } = all.traverseTo(target.key);
  // The next step may overtake this one.
  for (const end of [committed, finished]) end.catch(() => undefined);
}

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

/**
 * The browser has gone back already when it says so. First the address is brought back: the navigator compares it
 * with its own when a handler closes a screen. What nobody takes goes back once more, for the navigator to hear.
 */
function hearHistory(event: PopStateEvent) {
  if (returning !== 0) {
    const steps = returning;
    returning = 0;
    event.stopImmediatePropagation();
    // The screen that was meant has gone by itself meanwhile.
    if (laterSteps !== 0) follow(laterSteps);
    else if (!press() && !hearLast?.()) follow(-steps);
    laterSteps = 0;
    return;
  }
  if (isFollowing) {
    isFollowing = false;
    return;
  }
  // Browsers that do not tell the way are taken to go back by one.
  const steps = entries() ? visited.before - visited.now : 1;
  if (steps <= 0 || (handlers.length === 0 && !hearLast)) return;
  event.stopImmediatePropagation();
  returning = steps;
  go(steps);
}

/** Called before the navigator is drawn: of two listeners the first one hears the browser's Back first. */
export function listenForBackPress() {
  if (isListening) return;
  isListening = true;
  visited.now = entries()?.currentEntry?.index ?? 0;
  const { history } = window;
  goInHistory = history.go.bind(history);
  history.go = (steps = 0) => {
    if (returning !== 0) laterSteps = steps;
    else follow(steps);
  };
  entries()?.addEventListener('currententrychange', hearEntry);
  // On its way down: text fields keep their keys to themselves.
  document.addEventListener('keydown', hearEscape, true);
  // Ahead of the navigator, which would leave the screen.
  window.addEventListener('popstate', hearHistory, true);
}

/** For the browser's own Back where nothing else has taken it: Escape closes no page. */
export function hearBackPressLast(handler?: BackPressHandler) {
  hearLast = handler;
}

export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const hear = () => isInFront() && handler() === true;
  const newest = useRef(hear);
  useEffect(() => {
    newest.current = hear;
  });
  useEffect(() => {
    if (!isActive) return;
    listenForBackPress();
    const handle = () => newest.current();
    handlers.push(handle);
    return () => {
      handlers.splice(handlers.indexOf(handle), 1);
    };
  }, [isActive]);
}
