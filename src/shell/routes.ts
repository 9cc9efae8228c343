import type { SvgAsset } from '../core/theme/SvgAssets';
import type { RouteKey, RouteNames } from './RouteNames';

/**
 * The parameters of each screen. A feature adds the rows of its screens beside them: `declare module
 * '../../shell/routes' { interface Routes { BUZZ_VIEW: { … } } }`
 */
export interface Routes {
  HOME_VIEW: {
    /** The tab to open. */
    screen?: string;
    params?: object;
    /** False keeps the first tab below the new one. */
    initial?: boolean;
    pop?: boolean;
    hideHeader?: boolean;
  };
  MAXED_SINGLE_WIDGET_VIEW: FullScreenWidgetParams;
  VIEW_FEATURE_NOT_SUPPORTED: { title?: string; description?: string; image?: SvgAsset };
}

/** The parameters of a widget in full screen. A feature adds the fields of its widgets, as with `Routes`. */
export interface FullScreenWidgetParams {
  /** One of `MaxedSingleWidgetViewKeys`. */
  key?: number;
  title?: string;
  // For lists of what happened within a period.
  fromTimePeriod?: string;
  toTimePeriod?: string;
  /** The number of items; the list itself sets it. */
  count?: number;
  // Set by links.
  isFromNotification?: boolean;
  showBackButton?: boolean;
}

/** Parameters that every screen can get. */
interface CommonParams {
  /** True when the screen was opened by a link alone, so that there is nothing to go back to. */
  isDeepLinking?: boolean;
}

/** The parameters of a route. Without a row in `Routes`, it has only the common ones. */
export type ParamsOf<Key extends RouteKey> = Key extends keyof Routes
  ? Routes[Key] & CommonParams
  : CommonParams;

/** The parameters that go with a route's name; a name known only at run time takes anything. */
export type ParamsOfName<Name extends string> = string extends Name
  ? object
  : { [Key in RouteKey]: (typeof RouteNames)[Key] extends Name ? ParamsOf<Key> : never }[RouteKey];
