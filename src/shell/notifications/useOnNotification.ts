import { useAppEvent } from '../../core/events/useAppEvent';
import { type RouteKey, RouteNames } from '../RouteNames';

declare module '../../core/events/events' {
  interface Events {
    /** A tapped notification leads to the screen with this name. */
    'notice:followed': [routeName: string];
  }
}

/** Reloads an open screen's list when a notification leads there: the list may be older. */
export const useOnNotification = (route: RouteKey, refresh: () => unknown) =>
  useAppEvent('notice:followed', (routeName) => {
    if (routeName === RouteNames[route]) void refresh();
  });
