import { PlatformHelper } from '../../core/device/PlatformHelper';

/**
 * For the `scrollsToTop` of whatever scrolls up and down. iOS 27, and 26 on iPads, also takes a press on a header
 * for a tap on the status bar, unless a native button gets it: people would lose their place on the page.
 */
// Seen with react-native 0.88.
export function scrollsToTop(): boolean {
  const since = PlatformHelper.isiPad() ? 26 : 27;
  return !PlatformHelper.isIosApp() || Number.parseInt(String(PlatformHelper.version), 10) < since;
}
