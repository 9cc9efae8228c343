import { setFallbackBackHandler } from '../../ui/useBackPress';
import { navigationRef, openNavigators } from './navigationRef';

/** The keys of all open screens, from the outermost stack to the screen in front. */
const screensInStacks = () =>
  openNavigators().flatMap(({ type, routes }) =>
    type === 'stack' ? routes.map(({ key }) => key ?? '') : [],
  );

let screens: string[] = [];
/**
 * True after an open screen has been moved to the front or two have opened at once, until there is no screen
 * left to go back to. Until then, the browser's history doesn't match the open screens.
 */
let isApart = false;

function goBack(): boolean {
  if (!navigationRef.canGoBack()) return false;
  navigationRef.goBack();
  return true;
}

function follow() {
  const now = screensInStacks();
  const kept = screens.filter((key) => now.includes(key));
  const isMoved = now.filter((key) => screens.includes(key)).some((key, index) => key !== kept[index]);
  // A link does this, for example with the home and a journey: the browser has only one entry for both.
  const haveOpenedAtOnce = now.length > kept.length + 1;
  isApart = (isApart || isMoved || haveOpenedAtOnce) && navigationRef.canGoBack();
  screens = now;
  setFallbackBackHandler(isApart ? goBack : undefined);
}

/**
 * When it goes back, the navigator looks for the last history entry with the screen's address. After a move,
 * that can be an entry far below, and the next Back would leave the app. With the number of open screens in
 * it, the address is unique.
 */
export const placeInAddress = () => (isApart ? `?${screens.length}` : '');

/**
 * When an open screen moves to the front, the browser's history does not change: Back would restore the old
 * order and drop all screens opened since. Until both match again, Back closes the screen in front instead.
 */
export function keepBackInStep() {
  follow();
  navigationRef.addListener('state', follow);
}
