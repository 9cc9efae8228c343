import { useEffect } from 'react';
import type { BackPressHandler } from './useBackPress';
import { useIsInFront } from './useIsInFront';
import { useLatest } from './useLatest';

interface HistoryEntries extends EventTarget {
  currentEntry: { index: number } | null;
  entries(): { key: string }[];
  traverseTo(key: string): Record<'committed' | 'finished', Promise<unknown>>;
}

/** Milliseconds after which the browser has surely been stopped on its way forward. */
const LONGEST_WAY = 1000;
const NEXT_MOVE = 100;

/** `navigationType` is "push" for a new entry, "replace" for one that has been rewritten. */
type EntryChange = Event & { navigationType?: string | null };

interface Handler {
  isInFront: () => boolean;
  press: () => boolean;
}

/**
 * An entry of the history, with its place there and what the navigator has written into it. Browsers keep some 50
 * entries: after that, each new one moves the others down by one place.
 */
interface Entry {
  readonly place: number;
  state: { id?: string } | null;
}

const handlers: Handler[] = [];
let fallbackHandler: BackPressHandler | undefined;
let visited: Record<'before' | 'now', Entry>;
/**
 * Where the app has started or, after a reload, the lowest entry that Back has led to. While the browser is there, it
 * is `visited.now`.
 */
let first: Entry;
let nextCopy: ReturnType<typeof setTimeout> | undefined;
/** The address of each page, by the navigator's `id`. Of two entries for one page, only one gets a new address. */
const addresses = new Map<unknown, string>();
/**
 * Set after a Back press, while the browser is being sent forward to the entry that it has left. Only there
 * are the handlers called.
 */
let left: (Entry & { steps: number }) | undefined;
let nextTry: ReturnType<typeof setTimeout> | undefined;
/**
 * What the navigator writes while the browser is being sent forward. It waits: otherwise, the browser would
 * write it into the entry of another page.
 */
let laterWrites: (() => void)[] = [];
/** Steps that the navigator asks for then. They wait: the browser would lose one of two moves at once. */
let laterSteps = 0;
let isListening = false;
/** Whether the navigator itself moves in the history, as when a screen closes. That isn't a Back press. */
let isNavigatorMoving = false;

/** In private windows, Safari 26.2 and some later ones list no new entries. */
let areEntriesMissing = false;

const entries = () =>
  areEntriesMissing ? undefined : (window as { navigation?: HistoryEntries }).navigation;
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

const press = () => [...handlers].reverse().some((handler) => handler.press());

function handleEscape(event: KeyboardEvent) {
  // While a word is being composed, as in Japanese, Escape discards it. Safari shows this only by the key
  // code.
  if (event.key !== 'Escape' || event.isComposing || event.keyCode === 229 || event.defaultPrevented) return;
  if (press()) event.preventDefault();
}

const readState = () => Reflect.get(History.prototype, 'state', window.history);

/** Without the Navigation API, the place comes from what `watchWrites` has added to the entry. */
function readEntry(): Entry {
  const state = readState();
  const entry = entries()?.currentEntry;
  return {
    get place() {
      return entry?.index ?? state?.place ?? 0;
    },
    state,
  };
}

function handleEntry(isRewritten = false) {
  const now = readEntry();
  // A rewritten entry replaces the old one, which is then no longer in the history.
  if ((isRewritten && first === visited.now) || now.place <= first.place) first = now;
  visited = { before: visited.now, now };
  copyFirstEntry();
}

const isHandled = () => Boolean(fallbackHandler) || handlers.some(({ isInFront }) => isInFront());

/**
 * On the first page, Back would leave the app before any handler is called. So as soon as there is a handler,
 * the page gets a second entry after its own, and Back only leads from the second to the first.
 */
function copyFirstEntry() {
  clearTimeout(nextCopy);
  // A screen that opens adds its handlers first, and only then its own entry.
  nextCopy = setTimeout(() => {
    // An entry that is no longer in the history has the place -1.
    if (left || visited.now.place > Math.max(first.place, 0) || !isHandled()) return;
    window.history.pushState(readState(), '');
  });
}

/**
 * Sends the browser to the entry that Back has left. A second Back press can stop it on its way, and no browser
 * reports that: after a while, it is sent again.
 */
function goForward(steps: number) {
  go(steps);
  tryAgainAfter(LONGEST_WAY);
}

function tryAgainAfter(pause: number) {
  clearTimeout(nextTry);
  nextTry = setTimeout(() => {
    if (left) goForward(left.place - visited.now.place);
  }, pause);
}

function endWay() {
  clearTimeout(nextTry);
  left = undefined;
  const writes = laterWrites;
  laterWrites = [];
  for (const write of writes) write();
}

/** A new entry deletes those after it: where the browser is being sent forward, it never arrives. */
function handleNewEntry() {
  handleEntry();
  laterSteps = 0;
  if (left) endWay();
}

/**
 * Adds an entry's place to what the navigator writes into it. While the browser is away from the navigator's
 * own entry, its writes wait.
 */
function watchWrites(history: History, name: 'pushState' | 'replaceState') {
  const write = history[name];
  const isNew = name === 'pushState';
  history[name] = (state, title, url) => {
    if (left) {
      left.state = state;
      laterWrites.push(() => history[name](state, title, url));
      return;
    }
    const entry = entries()?.currentEntry;
    write.call(history, { ...state, place: visited.now.place + (isNew ? 1 : 0) }, title, url);
    addresses.set(state?.id, window.location.href);
    if (isNew && entry && entries()?.currentEntry === entry) areEntriesMissing = true;
    if (entries()) return;
    if (isNew) handleNewEntry();
    else handleEntry();
  };
}

/**
 * Browsers report Back only when they have already gone back. So the address is brought back first: the
 * navigator compares it with its own when a handler closes a screen. If no handler takes the press, the
 * browser goes back once more, and this time the navigator gets it. Where no screen with a handler is in
 * front, the navigator gets it at once.
 */
function handlePopState(event: PopStateEvent) {
  if (!entries()) handleEntry();
  const { before, now } = visited;
  const steps = before.place - now.place;
  if (left) {
    event.stopImmediatePropagation();
    if (now.place !== left.place) {
      // Back was pressed again. The Navigation API goes to an entry, `history.go` from wherever the browser is.
      if (steps > 0) goForward(entries() ? left.place - now.place : steps);
      // Only a part of the way is done: try again soon, before people press Back and stop the browser again.
      else tryAgainAfter(NEXT_MOVE);
      return;
    }
    const { place, steps: stepsBack } = left;
    endWay();
    // If the screen that Back was meant for has closed by itself in the meantime, or another one has opened
    // over it, no handler is called.
    if (laterSteps !== 0) follow(laterSteps);
    else if (visited.now.place === place && !press() && !fallbackHandler?.()) follow(-stepsBack);
    laterSteps = 0;
    return;
  }
  const address = addresses.get(now.state?.id);
  if (address && address !== window.location.href) window.history.replaceState(now.state, '', address);
  const isBackPress = steps > 0 && !isNavigatorMoving;
  isNavigatorMoving = false;
  if (isBackPress && isHandled()) {
    event.stopImmediatePropagation();
    left = { ...before, steps };
    goForward(steps);
  } else if (before.state?.id && before.state.id === now.state?.id) {
    // Between the two entries of the first page, people see no change: so the browser goes one step further.
    event.stopImmediatePropagation();
    clearTimeout(nextCopy);
    go(-Math.sign(steps));
  }
}

/**
 * Called before the navigator is mounted: of two listeners, the one added first gets the browser's Back
 * first.
 */
export function listenForBackPress() {
  if (isListening) return;
  isListening = true;
  visited = { before: readEntry(), now: readEntry() };
  first = visited.now;
  const { history } = window;
  goInHistory = history.go.bind(history);
  history.go = (steps = 0) => {
    if (left) laterSteps = steps;
    else follow(steps);
  };
  const all = entries();
  if (all) {
    all.addEventListener('currententrychange', (event) => {
      if (areEntriesMissing) return;
      const { navigationType } = event as EntryChange;
      if (navigationType === 'push') handleNewEntry();
      else handleEntry(navigationType === 'replace');
    });
  }
  watchWrites(history, 'pushState');
  watchWrites(history, 'replaceState');
  Object.defineProperty(history, 'state', { get: () => (left ? left.state : readState()) });
  // In the capture phase, because text fields stop the events of their keys.
  document.addEventListener('keydown', handleEscape, true);
  // In the capture phase as well: if the navigator got the event first, it would leave the screen.
  window.addEventListener('popstate', handlePopState, true);
}

/**
 * Sets the handler for the browser's own Back button when no other has taken the press. Escape does not call
 * it: that key closes no page.
 */
export function setFallbackBackHandler(handler?: BackPressHandler) {
  fallbackHandler = handler;
  copyFirstEntry();
}

export function useBackPress(handler: BackPressHandler, isActive = true) {
  const isInFront = useIsInFront();
  const latest = useLatest({ isInFront, handler });
  useEffect(() => {
    if (!isActive) return;
    listenForBackPress();
    const own: Handler = {
      isInFront: () => latest.current.isInFront(),
      press: () => own.isInFront() && latest.current.handler() === true,
    };
    handlers.push(own);
    copyFirstEntry();
    return () => {
      handlers.splice(handlers.indexOf(own), 1);
    };
  }, [isActive]);
}
