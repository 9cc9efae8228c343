import { initialWindowMetrics } from 'react-native-safe-area-context';
import { DeviceHelper } from '../device/DeviceHelper';
import { PlatformHelper } from '../device/PlatformHelper';
import { ApplicationSettingsHelper } from '../settings/ApplicationSettingsHelper';

const STATUS_BAR = 20;
const TALL_STATUS_BAR = 44;

/** How far a screen's content keeps clear of the keyboard. */
export const keyboardFunctions = {
  keyboardVerticalOffsetBasedOnDevice(): number {
    if (!PlatformHelper.isiOS()) return 90;
    const extra = ApplicationSettingsHelper.isPrivacyControlEnabled ? 70 : 0;
    return keyboardFunctions.getKeyboardVerticalOffset((DeviceHelper.isPhoneX() ? 90 : 67) + extra);
  },

  /** The bases know two heights of status bar; newer phones have taller ones. */
  getKeyboardVerticalOffset(base: number): number {
    const known = DeviceHelper.isPhoneX() ? TALL_STATUS_BAR : STATUS_BAR;
    return base + Math.max(0, (initialWindowMetrics?.insets.top ?? known) - known);
  },
};
