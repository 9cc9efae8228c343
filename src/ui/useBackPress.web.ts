import { useEffect } from 'react';
import type { BackPressHandler } from './useBackPress';
import { useIsInFront } from './useIsInFront';
import { useNewest } from './useNewest';

interface HistoryEntries extends EventTarget {
  currentEntry: { index: number } | null;
  entries(): { key: string }[];
  traverseTo(key: string): Record<'committed' | 'finished', Promise<unknown>>;
}

/** `navigationType` is "push" for a new entry. */
type EntryChange = Event & { navigationType?: string | null };

const handlers: (() => boolean)[] = [];
let hearLast: BackPressHandler | undefined;
const visited = { before: 0, now: 0 };
/**
 * How many steps the browser is being sent forward after a Back press, before any handler is called;
 * otherwise 0.
 */
let stepsForward = 0;
/**
 * Steps that the navigator asks for while the browser is being sent forward. They wait: the browser would
 * lose one of two moves at once.
 */
let laterSteps = 0;
let isListening = false;
/**
 * Whether the navigator itself moves in the history, as it does when a screen closes. That is no Back press.
 */
let isNavigatorMoving = false;

const entries = () => (window as { navigation?: HistoryEntries }).navigation;
let goInHistory: (steps: number) => void;

/**
 * Pages in frames add their own steps to the history, which `history.go` would count. The Navigation API
 * lists only the app's own entries.
 */
function go(steps: number) {
  const all = entries();
  const target = all?.entries()[(all.currentEntry?.index ?? 0) + steps];
  if (!all || !target) {
    goInHistory(steps);
    return;
  }
  const { committed, finished } = all.traverseTo(target.key);
  // Both promises reject when the next move overtakes this one.
  for (const end of [committed, finished]) end.catch(() => undefined);
}

function follow(steps: number) {
  isNavigatorMoving = true;
  go(steps);
}

const press = () => [...handlers].reverse().some((handler) => handler());

function hearEscape(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented) return;
  if (press()) event.preventDefault();
}

/** The place of the current entry. Without the Navigation API, `numberEntries` has written it down. */
const place = (): number => entries()?.currentEntry?.index ?? window.history.state?.place ?? 0;

function hearEntry() {
  visited.before = visited.now;
  visited.now = place();
}

/** A new entry deletes those after it: where the browser is being sent forward, it never arrives. */
function hearNewEntry() {
  stepsForward = 0;
  laterSteps = 0;
  hearEntry();
}

/** The navigator writes the entries, and knows nothing of their places. */
function numberEntries(history: History) {
  const { pushState, replaceState } = history;
  history.pushState = (state, title, url) => {
    pushState.call(history, { ...state, place: visited.now + 1 }, title, url);
    hearNewEntry();
  };
  history.replaceState = (state, title, url) =>
    replaceState.call(history, { ...state, place: visited.now }, title, url);
}

/**
 * Browsers report Back only when they have already gone back. So the address is brought back first: the
 * navigator compares it with its own when a handler closes a screen. If no handler takes the press, the
 * browser goes back once more, and this time the navigator hears of it.
 */
function hearHistory(event: PopStateEvent) {
  if (!entries()) hearEntry();
  if (stepsForward !== 0) {
    const steps = stepsForward;
    stepsForward = 0;
    event.stopImmediatePropagation();
    // The screen that Back was meant for has closed by itself meanwhile.
    if (laterSteps !== 0) follow(laterSteps);
    else if (!press() && !hearLast?.()) follow(-steps);
    laterSteps = 0;
    return;
  }
  if (isNavigatorMoving) {
    isNavigatorMoving = false;
    return;
  }
  const steps = visited.before - visited.now;
  if (steps <= 0 || (handlers.length === 0 && !hearLast)) return;
  event.stopImmediatePropagation();
  stepsForward = steps;
  go(steps);
}

/**
 * Called before the navigator is mounted: of two listeners, the one added first gets the browser's Back
 * first.
 */
export function listenForBackPress() {
  if (isListening) return;
  isListening = true;
  visited.now = place();
  const { history } = window;
  goInHistory = history.go.bind(history);
  history.go = (steps = 0) => {
    if (stepsForward !== 0) laterSteps = steps;
    else follow(steps);
  };
  const all = entries();
  if (all) {
    all.addEventListener('currententrychange', (event) => {
      if ((event as EntryChange).navigationType === 'push') hearNewEntry();
      else hearEntry();
    });
  } else numberEntries(history);
  // In the capture phase, because text fields stop the events of their keys.
  document.addEventListener('keydown', hearEscape, true);
  // In the capture phase as well: if the navigator got the event first, it would leave the screen.
  window.addEventListener('popstate', hearHistory, true);
}

/**
 * Sets the handler for the browser's own Back button when no other has taken the press. Escape does not call
 * it: that key closes no page.
 */
export function hearBackPressLast(handler?: BackPressHandler) {
  hearLast = handler;
}

export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const hear = () => isInFront() && handler() === true;
  const newest = useNewest(hear);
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
