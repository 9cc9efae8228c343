import type { NavigationState, PartialState } from '@react-navigation/native';
import { navigationRef } from './navigationRef';

type Screens = NavigationState | PartialState<NavigationState> | undefined;

/** The menu beside the home is no screen of its own. */
const isMenuOpenIn = (screens: Screens): boolean =>
  screens?.routes.some(({ state }) =>
    state?.history?.some((entry) => (entry as { type: string }).type === 'drawer'),
  ) ?? false;

const whatIsInFront = () =>
  `${navigationRef.getCurrentRoute()?.key} ${isMenuOpenIn(navigationRef.getRootState())}`;

const controlAt = ({ target }: MouseEvent) => (target as Element | null)?.closest('[tabindex], a, button');

let first: { control: ReturnType<typeof controlAt>; inFront: string } | undefined;

function hearClick(event: MouseEvent) {
  // A key's press, which belongs to no series of clicks.
  if (event.detail === 0) return;
  if (event.detail === 1) {
    first = { control: controlAt(event), inFront: whatIsInFront() };
    return;
  }
  // Two quick taps are meant as two.
  if (!first || (event as PointerEvent).pointerType === 'touch') return;
  if (controlAt(event) === first.control || whatIsInFront() === first.inFront) return;
  event.stopPropagation();
  event.preventDefault();
}

/**
 * Many people double-click whatever they press with a mouse: the second click would press what the screen that the
 * first one has led to, or back to, shows there.
 */
export const ignoreSecondClicks = () => window.addEventListener('click', hearClick, true);
