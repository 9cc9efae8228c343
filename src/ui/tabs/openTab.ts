import { monotonicTime } from '../../core/dates/measuredTime';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { TabNavigation } from '../../core/Navigation';

export interface PressedTabBar {
  navigation: TabNavigation;
  /** Turns the pager itself, if the tabs have one. */
  jumpTo?: (key: string) => void;
}

/** After this time, in milliseconds, a pager surely rests at the tab that was pressed. */
const TURNED = 2000;
let lastPress = Number.NEGATIVE_INFINITY;

/**
 * Shows a tab that was pressed. Android's pager reports a tab only once it rests: until then, the previous
 * tab still counts as open. If people go back to that one at once, `jumpTo` has to turn the pager: otherwise,
 * it would just move on.
 */
export function openTab(
  { navigation, jumpTo }: PressedTabBar,
  { key, name, params }: { key: string; name: string; params?: object },
) {
  const mayBeTurning = monotonicTime() - lastPress < TURNED;
  lastPress = monotonicTime();
  if (jumpTo && mayBeTurning && PlatformHelper.isAndroidApp()) jumpTo(key);
  else navigation.navigate(name, params);
}
