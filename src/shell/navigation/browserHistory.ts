import type { NavigationState } from '@react-navigation/native';
import { pressBack } from '../../ui/useBackPress';
import { RouteNames } from '../RouteNames';
import { navigationRef } from './navigationRef';

/** Milliseconds after which a move that the browser hasn't reported is lost. */
const LONGEST_MOVE = 1000;
const MOST_LOST_MOVES = 3;

/** The browser's entries by their place, as far as they are known. An entry itself contains only its place. */
const entries: { key?: string; screens?: NavigationState }[] = [];
/** The place of the first page. Each thing that Back can close takes the next one. */
let firstPlace = 0;
/**
 * Where the browser last matched the open screens. While it is being sent back, already the place where it will arrive:
 * an arrival further down is a Back press.
 */
let place = 0;
let move: ReturnType<typeof setTimeout> | undefined;
let lostMoves = 0;

/** An entry without a place comes from a "#" typed in the address bar. */
const readPlace = (): number => window.history.state?.place ?? place;

/** Some browsers that the app supports lack the Navigation API. */
const navigationApi = () => window.navigation as Navigation | undefined;

const navigatorsIn = (screens: NavigationState): NavigationState[] => [
  screens,
  ...screens.routes.flatMap(({ state }) => (state ? navigatorsIn(state as NavigationState) : [])),
];

/** How often Back can close something. Tabs and the menu have a history of their own. */
const countSteps = (screens: NavigationState) =>
  navigatorsIn(screens).reduce((count, { routes, history = routes }) => count + history.length - 1, 0);

const pagesIn = (screens: NavigationState) =>
  navigatorsIn(screens).flatMap(({ type, routes }) => (type === 'stack' ? routes.map(({ key }) => key) : []));

/** Whether the browser still has this entry: a page in a frame deletes those above when it adds its own. */
function hasEntry(at: number): boolean {
  const own = entries[at];
  const all = navigationApi()?.entries();
  return Boolean(own && (!all || all.some(({ key }) => key === own.key)));
}

function go(steps: number) {
  const target = readPlace() + steps;
  place = Math.min(place, target);
  move = setTimeout(() => {
    move = undefined;
    lostMoves += 1;
    follow();
  }, LONGEST_MOVE);
  const key = entries[target]?.key;
  // `history.go` also counts the entries of frames. But in private windows, all entries have the same key.
  // Seen with Safari 26.2.
  if (!key || key === navigationApi()?.currentEntry?.key) window.history.go(steps);
  else void Promise.allSettled(Object.values(window.navigation.traverseTo(key)));
}

/** Sends the browser to the place that follows from the open screens. */
function follow() {
  const screens = navigationRef.getRootState();
  if (!screens) return;
  // After a logout, forget what was open: Forward must not show it to the next person.
  for (const entry of entries) {
    if (entry?.screens?.routes[0].key !== screens.routes[0].key) delete entry?.screens;
  }
  if (move) return;

  const here = readPlace();
  let target = firstPlace + countSteps(screens);
  // A frame may have pushed the app's own entries out of the history: count from here, or Back would do nothing.
  const isStuck = lostMoves === MOST_LOST_MOVES;
  if (isStuck) {
    entries.length = here + 1;
    firstPlace += Math.max(here - target, 0);
  }
  // After a logout, the browser stays where it is: otherwise, Back would leave the app instead of showing the login.
  const isLoggedOut = screens.routes[0].name === RouteNames.LOGIN_VIEW && !entries[target]?.screens;
  if (isStuck || isLoggedOut) target = Math.max(target, here);

  // Chromium's Back button skips an entry after which a page has added another one without a press: where there
  // is an entry from before, use that one.
  let next = target;
  while (next > here && !hasEntry(next)) next -= 1;
  if (next !== here) {
    go(next - here);
    return;
  }

  lostMoves = 0;
  const isNew = here < target;
  place = isNew ? here + 1 : here;
  // Only the screen's name, because parameters may be secrets. Some tabs are named by any text.
  const address = `/${encodeURIComponent(navigationRef.getCurrentRoute()?.name ?? '')}`;
  if (isNew) {
    entries.length = place;
    window.history.pushState({ place }, '', address);
  } else if (
    window.history.state?.place !== place ||
    window.location.href !== window.location.origin + address
  ) {
    window.history.replaceState({ place }, '', address);
  }
  entries[place] = { key: navigationApi()?.currentEntry?.key, screens };
  if (isNew) follow();
}

/** Opens again what was open at this place, unless that would close a page that is open now. */
function reopen(at: number) {
  const screens = entries[at]?.screens;
  if (!screens) return;
  const pages = pagesIn(screens);
  const isKept = (key: string) => pages.includes(key);
  if (pagesIn(navigationRef.getRootState()!).every(isKept)) navigationRef.resetRoot(screens);
}

function handleArrival() {
  const here = readPlace();
  const isOwnMove = Boolean(move);
  clearTimeout(move);
  move = undefined;

  if (here > place && !isOwnMove) reopen(here);
  let isLeaving = false;
  // Back held down leads over several places.
  for (; place > here && !isLeaving && !pressBack(); place -= 1) {
    if (navigationRef.canGoBack()) navigationRef.goBack();
    else isLeaving = true;
  }
  if (isLeaving) firstPlace = Math.min(firstPlace, here);
  place = here;
  follow();

  // The browser's tab shows the title that the entry had when it was left, until the page sets another one.
  const { title } = document;
  document.title = '';
  document.title = title;
  if (isLeaving && here === 0 && !isOwnMove) window.history.go(-1);
}

/**
 * Adds the first page's own entry: without one beneath, Back would leave the app before any handler is called. It has
 * to wait for a press, because browsers skip entries on which nobody has pressed anything.
 */
function handlePress() {
  if (firstPlace > 0) return;
  firstPlace = 1;
  follow();
}

/**
 * Keeps the browser's history in step with the open screens. Its Back button closes what is in front, and Forward
 * opens it again.
 */
export function keepHistoryInStep() {
  place = readPlace();
  firstPlace = place;
  window.addEventListener('popstate', handleArrival);
  window.addEventListener('pointerup', handlePress, true);
  window.addEventListener('keyup', handlePress, true);
  // Screen readers and voice control press buttons without pointer or keys.
  window.addEventListener('click', handlePress, true);
  navigationRef.addListener('state', follow);
  follow();
}
