import type { Navigation } from '../../core/Navigation';
import { closeOwnScreen } from './ownScreen';

interface StackNavigation {
  getState(): { routes: { key: string }[] };
  pop(count: number): void;
}

/** Whether the screen with this key is still open. A closed one stays mounted while it slides out. */
export const isStillOpen = (navigation: Pick<StackNavigation, 'getState'>, key: string): boolean =>
  navigation.getState().routes.some((route) => route.key === key);

/**
 * Closes the screen with this key. `onClose` may go back, too, and the web app in the screen may ask twice:
 * close this screen only, and only once.
 */
export function leaveOnce(navigation: Navigation, key: string, onClose?: () => void) {
  if (!isStillOpen(navigation, key)) return;
  onClose?.();
  closeOwnScreen(navigation);
}

export function closeScreensAbove(navigation: StackNavigation, key: string) {
  const { routes } = navigation.getState();
  const position = routes.findIndex((route) => route.key === key);
  const count = position < 0 ? 0 : routes.length - 1 - position;
  if (count > 0) navigation.pop(count);
}
