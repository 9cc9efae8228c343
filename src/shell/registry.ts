import type { StackNavigationOptions } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import type { StringTable } from '../core/languages/en';
import type { AppNavigation, Navigation } from '../core/Navigation';
import type { GlyphName } from '../core/theme/glyphNames';
import type { NotificationEntity } from '../models/NotificationEntity';
import type { GallerySection } from '../ui/gallery/GallerySection';
import type { UnreadCounts } from './home/GlobalContext';
import type { RouteKey } from './RouteNames';
import type { ParamsOf } from './routes';

/** `ScreenProps<'BUZZ_VIEW'>` knows what the screen is opened with. */
export interface ScreenProps<Key extends RouteKey = any> {
  navigation: Navigation;
  route: { key: string; name: string; params?: ParamsOf<Key> };
}

/** Loads a component when it is first shown: `async () => (await import('./Calendar')).Calendar`. */
export type Load<Props = any> = () => Promise<ComponentType<Props>>;

export interface ScreenRow {
  load: Load;
  /** The header, worked out again whenever the route's parameters change. */
  header?: StackNavigationOptions | ((props: ScreenProps) => StackNavigationOptions);
  /** For routes that may be open several times at once. */
  getId?: (options: { params?: any }) => string | undefined;
  initialParams?: Record<string, unknown>;
  /** For pages to read: on wide windows they stand in a column. */
  isColumn?: boolean;
  /** The route by whose name the organisation allows or forbids screenshots of it. */
  secureAs?: RouteKey;
}

/** Follows an opened notice or a row of the notification centre; `callback` once it has done its part. */
export type NotificationHandler = (
  notification: NotificationEntity,
  context: { navigation: AppNavigation },
  callback: () => void,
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
        /** The way leads to a tab at home. Where a dashboard stands there, this full-screen widget opens. */
        widget?: number;
      }
    | { onPress: () => unknown }
    | {
        /** A box that opens over the drawer. It gets `forwardedRef` (open, close), `onClose` and `navigation`. */
        popup: Load;
      }
  );

export interface WidgetRow {
  load: Load;
  /** Go to the widget as they are. */
  props?: object;
}

export interface FullScreenWidgetRow {
  load: Load;
  /** What turns a dashboard widget into its full-screen form. */
  props?: object;
  /** It also takes what its opener gave, as props of the same names. */
  takesParams?: boolean;
}

/** Components drawn over the whole app. */
export type OverlayName = 'enrolledReportees' | 'journeyCompletionPoints' | 'liveSession';

/**
 * Views that one feature lends to the screens of others, with their props; `SharedView` draws them. The feature
 * adds the row beside the view: `declare module '../shell/registry' { interface SharedViews { … } }`
 */
export interface SharedViews {
  DrawerNavigator: ScreenProps;
}

export type SharedViewName = keyof SharedViews;

interface TabRow {
  load: Load;
  /** Tabs stand in ascending order, whatever the order of the organisation's own list. */
  order: number;
}

/** A tab at the foot of the signed-in home. */
export interface MainTabRow extends TabRow {
  /** As on a screen's row. */
  isColumn?: boolean;
  label: (texts: StringTable) => string;
  icon: { focused: GlyphName; unfocused: GlyphName; size?: number };
  /** Its number in automation ids. */
  uniqueId: string;
  countUnread?: (counts: Partial<UnreadCounts>) => number | undefined;
}

/** A tab at the top of the home of organisations without a dashboard. */
export interface HomeTabRow extends TabRow {
  /** `count` is "(7)" once the screen has set its route parameter `count`, and "" before. */
  label: (texts: StringTable, count: string) => string;
  isVisible?: () => unknown;
}

/** What one feature adds to the app. */
export interface Feature {
  /** Screens of the signed-in main stack. */
  screens?: Partial<Record<RouteKey, ScreenRow>>;
  /** Screens of the outermost stack, shown before and around the signed-in home. */
  rootScreens?: Partial<Record<RouteKey, ScreenRow>>;
  /** Dashboard widgets by their key in the organisation's configuration. */
  widgets?: Record<string, WidgetRow>;
  mainTabs?: Partial<Record<RouteKey, MainTabRow>>;
  homeTabs?: Partial<Record<RouteKey, HomeTabRow>>;
  views?: { [Name in SharedViewName]?: Load<SharedViews[Name]> };
  /** Widgets that the full-screen host shows, by their number. */
  fullScreenWidgets?: Record<number, FullScreenWidgetRow>;
  /** Activity players by activity type. */
  players?: Record<number, { load: Load }>;
  /** Handlers by the event type of a notification, or by the source that its payload names. */
  notificationHandlers?: Record<string | number, NotificationHandler>;
  drawerEntries?: DrawerEntry[];
  /** Components drawn over the whole app. */
  overlays?: Partial<Record<OverlayName, Load>>;
  /** What the development gallery shows of the feature. */
  gallery?: () => Promise<GallerySection>;
}

let features: Feature[] = [];
let loadOthers: (() => Promise<Feature[]>) | undefined;

/** `others` are those that nobody needs before the home opens. */
export const registerFeatures = (list: Feature[], others?: () => Promise<Feature[]>) => {
  features = list;
  loadOthers = others;
};

/** Resolves once all features have added what they have; asked again after a failure, it tries again. */
export async function allFeatures(): Promise<void> {
  const load = loadOthers;
  if (!load) return;
  const others = await load();
  if (load !== loadOthers) return;
  features = [...features, ...others];
  loadOthers = undefined;
}

type MapOf<Key extends keyof Feature> = NonNullable<Feature[Key]>;

type TableKey =
  | 'screens'
  | 'rootScreens'
  | 'widgets'
  | 'mainTabs'
  | 'homeTabs'
  | 'views'
  | 'fullScreenWidgets'
  | 'players'
  | 'notificationHandlers'
  | 'overlays';

/** One table of all features. Two rows under one key are a mistake that would show only by what is missing. */
function joined<Key extends TableKey>(key: Key): MapOf<Key> {
  // Servers name some of the keys, and a plain object would answer to "__proto__".
  const table: Record<string, unknown> = Object.create(null);
  for (const feature of features) {
    for (const [name, row] of Object.entries(feature[key] ?? {})) {
      if (name in table) throw new Error(`Two features add "${name}" to "${key}".`);
      table[name] = row;
    }
  }
  return table as MapOf<Key>;
}

const inOrder = <Row extends TabRow>(rows: Partial<Record<RouteKey, Row>>) =>
  Object.entries<Row>(rows as Record<RouteKey, Row>)
    .map(([key, row]) => ({ ...row, key: key as RouteKey }))
    .sort((first, second) => first.order - second.order);

/** What the features have added; navigators, dashboard and routers read it and know no feature by name. */
export const registry = {
  screens: () => joined('screens'),
  rootScreens: () => joined('rootScreens'),
  widgets: () => joined('widgets'),
  mainTabs: () => inOrder(joined('mainTabs')),
  homeTabs: () => inOrder(joined('homeTabs')),
  views: () => joined('views'),
  fullScreenWidgets: (): Partial<Record<number, FullScreenWidgetRow>> => joined('fullScreenWidgets'),
  players: () => joined('players'),
  notificationHandlers: () => joined('notificationHandlers'),
  overlays: () => joined('overlays'),
  gallery: () => features.flatMap(({ gallery }) => gallery ?? []),
  drawerEntries: () =>
    features
      .flatMap(({ drawerEntries = [] }) => drawerEntries)
      .sort((first, second) => first.order - second.order),
};
