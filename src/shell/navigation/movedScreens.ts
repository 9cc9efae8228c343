import type { NavigationState, PartialState } from '@react-navigation/native';
import { hearBackPressLast } from '../../ui/useBackPress';
import { navigationRef } from './navigationRef';

/** The screens on the way to the one in front, in their order. */
function screensInStacks(): string[] {
  const keys: string[] = [];
  let state: NavigationState | PartialState<NavigationState> | undefined = navigationRef.getRootState();
  while (state) {
    if (state.type === 'stack') keys.push(...state.routes.map(({ key }) => key ?? ''));
    state = state.routes[state.index ?? 0].state;
  }
  return keys;
}

let screens: string[] = [];
/** So many of them still stand as the browser's history has them. */
let known = Number.POSITIVE_INFINITY;

function follow() {
  const now = screensInStacks();
  const isSameSet = now.length === screens.length && now.every((key) => screens.includes(key));
  const moved = isSameSet ? now.findIndex((key, index) => key !== screens[index]) : -1;
  if (moved !== -1) known = Math.min(known, moved);
  screens = now;
  if (screens.length <= known + 1) known = Number.POSITIVE_INFINITY;
}

function goBack(): boolean {
  if (known === Number.POSITIVE_INFINITY || !navigationRef.canGoBack()) return false;
  navigationRef.goBack();
  return true;
}

/**
 * A page that comes to the front from beneath others leaves the browser's history as it was: its Back would lead to
 * screens as they stood before, and drop what has been opened since.
 */
export function keepBackInStep() {
  follow();
  navigationRef.addListener('state', follow);
  hearBackPressLast(goBack);
}
