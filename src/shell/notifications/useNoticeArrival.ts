import { useAppEvent } from '../../core/events/useAppEvent';
import { type RouteKey, RouteNames } from '../RouteNames';

declare module '../../core/events/events' {
  interface Events {
    /** A tapped notice leads to this screen. */
    'notice:followed': [routeName: string];
  }
}

/** Loads a screen's list anew when a notice finds the screen open: what it tells of came after the list. */
export const useNoticeArrival = (route: RouteKey, refresh: () => unknown) =>
  useAppEvent('notice:followed', (routeName) => {
    if (routeName === RouteNames[route]) void refresh();
  });
