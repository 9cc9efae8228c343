import type { SvgAsset } from '../core/theme/SvgAssets';
import type { RouteKey, RouteNames } from './RouteNames';

/**
 * What each screen is opened with. A feature adds the rows of its screens beside them:
 * `declare module '../shell/routes' { interface Routes { BUZZ_VIEW: { … } } }`
 */
export interface Routes {
  HOME_VIEW: {
    /** A tab to go to. */
    screen?: string;
    params?: object;
    /** False keeps the first tab beneath. */
    initial?: boolean;
    pop?: boolean;
    hideHeader?: boolean;
  };
  MAXED_SINGLE_WIDGET_VIEW: FullScreenWidgetParams;
  VIEW_FEATURE_NOT_SUPPORTED: { title?: string; description?: string; image?: SvgAsset };
}

/** What goes to a widget in full screen. A feature adds the fields of its widgets, as with `Routes`. */
export interface FullScreenWidgetParams {
  /** One of `MaxedSingleWidgetViewKeys`. */
  key?: number;
  title?: string;
  // Lists of what happened in a time.
  fromTimePeriod?: string;
  toTimePeriod?: string;
  /** What the list holds: it tells that itself. */
  count?: number;
  // From a link.
  isFromNotification?: boolean;
  showBackButton?: boolean;
}

/** What every screen may be opened with. */
interface CommonParams {
  /** By a link alone: there is nothing to go back to. */
  isDeepLinking?: boolean;
}

/** A route without a row takes nothing of its own. */
export type ParamsOf<Key extends RouteKey> = Key extends keyof Routes
  ? Routes[Key] & CommonParams
  : CommonParams;

/** The parameters that go with a route's name; a name known only at run time takes anything. */
export type ParamsOfName<Name extends string> = string extends Name
  ? object
  : { [Key in RouteKey]: (typeof RouteNames)[Key] extends Name ? ParamsOf<Key> : never }[RouteKey];
