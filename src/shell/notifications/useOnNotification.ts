import { useAppEvent } from '../../core/events/useAppEvent';
import { type RouteKey, RouteNames } from '../RouteNames';

declare module '../../core/events/events' {
  interface Events {
    /** A tapped notice leads to the screen with this name. */
    'notice:followed': [routeName: string];
  }
}

/** Reloads an open screen's list when a notice leads there: the list may be older than the notice. */
export const useOnNotification = (route: RouteKey, refresh: () => unknown) =>
  useAppEvent('notice:followed', (routeName) => {
    if (routeName === RouteNames[route]) void refresh();
  });
