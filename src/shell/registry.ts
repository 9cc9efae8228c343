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

/** The props of a screen. `ScreenProps<'BUZZ_VIEW'>` also knows the parameters of that route. */
export interface ScreenProps<Key extends RouteKey = any> {
  navigation: Navigation;
  route: { key: string; name: string; params?: ParamsOf<Key> };
}

/** Loads a component when it is first shown: `async () => (await import('./Calendar')).Calendar`. */
export type Load<Props = any> = () => Promise<ComponentType<Props>>;

export interface ScreenRow {
  load: Load;
  /** The header's options; a function runs again whenever the route's parameters change. */
  header?: StackNavigationOptions | ((props: ScreenProps) => StackNavigationOptions);
  /** For routes that can be open several times: tells them apart. */
  getId?: (options: { params?: any }) => string | undefined;
  initialParams?: Record<string, unknown>;
  /** For pages with text to read: on wide windows they are shown in a column. */
  isColumn?: boolean;
  /** The route whose name decides, in the organisation's settings, whether screenshots are allowed. */
  secureAs?: RouteKey;
}

/**
 * Handles a tapped notification or a row of the notification centre, and calls `callback` when it is done.
 */
export type NotificationHandler = (
  notification: NotificationEntity,
  context: { navigation: AppNavigation },
  callback: () => void,
) => void;

interface DrawerEntryCommon {
  key: string;
  /** Entries are sorted by this number. */
  order: number;
  title: (texts: StringTable) => string;
  /** Homes with a dashboard and homes with tabs have different menus. By default, the entry is in both. */
  menu?: 'dashboard' | 'tabs';
  isVisible?: () => unknown;
  /** The number of the entry in automation ids. */
  uniqueId?: string;
}

/** An entry of the drawer's menu, with the one thing that a press does. */
export type DrawerEntry = DrawerEntryCommon &
  (
    | {
        /** The path from the main stack on: `['HOME_VIEW', 'HOME_TAB_TRIGGER', 'SKILL_TAB_ITEM']`. */
        path: readonly RouteKey[];
        params?: object;
        /** Opens instead of a tab of the home, which homes with a dashboard do not have. */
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
  /** Additional props for the widget. */
  props?: object;
}

interface FullScreenWidgetRow {
  load: Load;
  /** Props that turn a dashboard widget into its full-screen form. */
  props?: object;
  /** The widget also gets the route's parameters, as props of the same names. */
  takesParams?: boolean;
}

/** Components drawn over the whole app. */
type OverlayName = 'enrolledReportees' | 'journeyCompletionPoints' | 'liveSession';

interface TabRow {
  load: Load;
  /** Tabs are sorted by this number, not by the organisation's own list. */
  order: number;
}

/** A tab at the bottom of the signed-in home. */
export interface MainTabRow extends TabRow {
  /** On wide windows, the tab is shown in a column. */
  isColumn?: boolean;
  label: (texts: StringTable) => string;
  icon: { focused: GlyphName; unfocused: GlyphName; size?: number };
  /** The number of the tab in automation ids. */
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
  /** Widgets for `MAXED_SINGLE_WIDGET_VIEW`, by their number. */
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

/** Registers the features. `others` loads those that are not needed before the home opens. */
export const registerFeatures = (list: Feature[], others?: () => Promise<Feature[]>) => {
  features = list;
  loadOthers = others;
};

/** Loads and adds the features that the start does not need. After a failure, the next call tries again. */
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
  | 'fullScreenWidgets'
  | 'players'
  | 'notificationHandlers'
  | 'overlays';

/** Joins one table of all features. Two rows with the same key are an error: one would get lost. */
function joined<Key extends TableKey>(key: Key): MapOf<Key> {
  // Not a plain object: some keys come from servers, and "__proto__" would find something in it.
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

/** All that the features have added. Navigators and dashboard read it, and know no feature by name. */
export const registry = {
  screens: () => joined('screens'),
  rootScreens: () => joined('rootScreens'),
  widgets: () => joined('widgets'),
  mainTabs: () => inOrder(joined('mainTabs')),
  homeTabs: () => inOrder(joined('homeTabs')),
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
