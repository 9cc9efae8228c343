import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import type { StringTable } from '../core/languages/en';
import type { RouteKey } from './RouteNames';

export interface ScreenProps {
  navigation: any;
  route: { key: string; name: string; params?: any };
}

/** Loads a component when it is first shown: `async () => (await import('./Calendar')).Calendar`. */
export type Load<Props = any> = () => Promise<ComponentType<Props>>;

export interface ScreenRow {
  /** Absent while the screen is not built: the route then opens the notice that says so. */
  load?: Load;
  /** The header, worked out again whenever the route's parameters change. */
  header?: StackNavigationOptions | ((props: ScreenProps) => StackNavigationOptions);
  /** For routes that may be open several times at once. */
  getId?: (options: { params?: any }) => string | undefined;
  initialParams?: Record<string, unknown>;
}

/** What an opened notice or a row of the notification centre asks for. */
export type NotificationHandler = (
  notification: any,
  context: { navigation: any; [field: string]: any },
) => void;

interface DrawerEntryCommon {
  key: string;
  /** Entries are drawn in ascending order. */
  order: number;
  title: (texts: StringTable) => string;
  /** Which of the two menus it belongs to; without it, both. */
  menu?: 'dashboard' | 'tabs';
  isVisible?: () => unknown;
  /** Its number in automation ids. */
  uniqueId?: string;
}

/** An entry of the drawer's menu, and the one thing that it does. */
export type DrawerEntry = DrawerEntryCommon &
  (
    | {
        /** The way to a screen, from the main stack on: `['HOME_VIEW', 'HOME_TAB_TRIGGER', 'SKILL_TAB_ITEM']`. */
        path: readonly RouteKey[];
        params?: object;
      }
    | { onPress: () => unknown }
    | {
        /**
         * A box that opens over the drawer. It gets `forwardedRef` (open, close), `onClose` and `navigation`.
         * Null while it is not built.
         */
        popup: Load | null;
      }
  );

/** A kind of web address that leads into the app. */
export interface LinkRow {
  matches: (url: string) => boolean;
  parse: (url: string) => any;
  open?: (parameters: any, navigation: any) => void;
}

export interface WidgetRow {
  load: Load;
  [field: string]: any;
}

/** What one feature adds to the app. */
export interface Feature {
  /** Screens of the signed-in main stack. */
  screens?: Partial<Record<RouteKey, ScreenRow>>;
  /** Screens of the outermost stack, shown before and around the signed-in home. */
  rootScreens?: Partial<Record<RouteKey, ScreenRow>>;
  /** Dashboard widgets by their key in the organisation's configuration. */
  widgets?: Record<string, WidgetRow>;
  /** Widgets that the full-screen host shows, by their number. */
  fullScreenWidgets?: Record<number, WidgetRow>;
  /** Activity players by activity type. */
  players?: Record<number, { load: Load; [field: string]: any }>;
  /** Handlers by the event type of a notification. */
  notificationHandlers?: Record<string | number, NotificationHandler>;
  drawerEntries?: DrawerEntry[];
  links?: LinkRow[];
  /** Components drawn over the whole app. */
  overlays?: Record<string, Load>;
}

let features: Feature[] = [];

export const registerFeatures = (list: Feature[]) => {
  features = list;
};

type MapOf<Key extends keyof Feature> = NonNullable<Feature[Key]>;

const joined = <
  Key extends
    | 'screens'
    | 'rootScreens'
    | 'widgets'
    | 'fullScreenWidgets'
    | 'players'
    | 'notificationHandlers'
    | 'overlays',
>(
  key: Key,
): MapOf<Key> => Object.assign({}, ...features.map((feature) => feature[key])) as MapOf<Key>;

const listed = <Key extends 'drawerEntries' | 'links'>(key: Key): MapOf<Key> =>
  features.flatMap((feature) => (feature[key] ?? []) as any[]) as MapOf<Key>;

/** What the features have added; navigators, dashboard and routers read it and know no feature by name. */
export const registry = {
  screens: () => joined('screens'),
  rootScreens: () => joined('rootScreens'),
  widgets: () => joined('widgets'),
  fullScreenWidgets: () => joined('fullScreenWidgets'),
  players: () => joined('players'),
  notificationHandlers: () => joined('notificationHandlers'),
  overlays: () => joined('overlays'),
  drawerEntries: () => listed('drawerEntries').sort((first, second) => first.order - second.order),
  links: () => listed('links'),
};
