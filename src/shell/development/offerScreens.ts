import { deviceInfo } from '../../platform/device';
import { isScriptable } from '../../platform/pageMessages';
import { nav } from '../navigation/navigationRef';
import { type RouteKey, RouteNames } from '../RouteNames';
import { registry } from '../registry';

/** Lets tests and the browser's console open every screen of the app. */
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

/** Only for browser builds that also take settings from their address line. */
export function offerScreens() {
  if (deviceInfo.isBrowser && isScriptable()) window.korvalScreens = offeredScreens;
}
