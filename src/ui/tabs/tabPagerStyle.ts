import type { ViewStyle } from 'react-native';
import { deviceInfo } from '../../platform/device';

/**
 * A browser would scroll the pages beside the one in front into view when something in them gets the focus, and take
 * a swipe back to the tab before for its own Back. Strips within scroll all the same.
 */
export const tabPagerStyle: ViewStyle = deviceInfo.isBrowser
  ? ({ overflow: 'clip', touchAction: 'pan-y pinch-zoom' } as object)
  : {};
