import { deviceInfo } from '../../platform/device';
import { takesOrders } from '../../platform/pageMessages';
import { nav } from '../navigation/navigationRef';
import { type RouteKey, RouteNames } from '../RouteNames';
import { registry } from '../registry';

/** The screens of the app for a test that meets them all. */
export const offeredScreens = {
  keys: () => Object.keys(registry.screens()) as RouteKey[],
  widgets: () => Object.keys(registry.fullScreenWidgets()),
  open: (key: RouteKey, params?: object) => nav(RouteNames[key], params),
};

declare global {
  interface Window {
    korvalScreens?: typeof offeredScreens;
  }
}

/** Only in a browser build that obeys its address line, too. */
export function offerScreens() {
  if (deviceInfo.isBrowser && takesOrders()) window.korvalScreens = offeredScreens;
}
