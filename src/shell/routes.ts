import type { RouteKey, RouteNames } from './RouteNames';

/**
 * What each screen is opened with. A feature adds the rows of its screens beside them:
 * `declare module '../shell/routes' { interface Routes { BUZZ_VIEW: { … } } }`
 */
export interface Routes {
  HOME_VIEW: { screen?: string; params?: object; hideHeader?: boolean; [field: string]: any };
  /** `key` is one of `MaxedSingleWidgetViewKeys`; the rest goes to the widget. */
  MAXED_SINGLE_WIDGET_VIEW: { key?: number; title?: string; [field: string]: any };
  VIEW_FEATURE_NOT_SUPPORTED: { title?: string; description?: string; image?: string };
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
