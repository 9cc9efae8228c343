import type { ViewStyle } from 'react-native';
import { deviceInfo } from '../../platform/device';

/**
 * Browsers would scroll a hidden page into view when something in it gets the focus, and take a swipe to the
 * previous tab for their own Back. Strips inside the pages still scroll.
 */
export const tabPagerStyle: ViewStyle = deviceInfo.isBrowser
  ? ({ overflow: 'clip', touchAction: 'pan-y pinch-zoom' } as object)
  : {};
