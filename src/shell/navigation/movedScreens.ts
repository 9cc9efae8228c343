import { hearBackPressLast } from '../../ui/useBackPress';
import { navigationRef, openNavigators } from './navigationRef';

/** The screens on the way to the one in front, in their order. */
const screensInStacks = () =>
  openNavigators().flatMap(({ type, routes }) =>
    type === 'stack' ? routes.map(({ key }) => key ?? '') : [],
  );

let screens: string[] = [];
/** From a move until nothing is left to go back to, the browser's history tells of other screens than are open. */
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
  isApart = (isApart || isMoved) && navigationRef.canGoBack();
  screens = now;
  hearBackPressLast(isApart ? goBack : undefined);
}

/**
 * On its way back the navigator looks for the last entry with the screen's address. After a move that may be one far
 * below, and the next Back would leave the app: with its place in it, the address is found nowhere else.
 */
export const placeInAddress = () => (isApart ? `?${screens.length}` : '');

/**
 * A page that comes to the front from beneath others leaves the browser's history as it was: its Back would lead to
 * screens as they stood before, and drop what has been opened since.
 */
export function keepBackInStep() {
  follow();
  navigationRef.addListener('state', follow);
}
