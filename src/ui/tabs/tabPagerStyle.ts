import type { ViewStyle } from 'react-native';
import { deviceInfo } from '../../platform/device';

/** A browser would scroll the pages beside the one in front into view when something in them gets the focus. */
export const tabPagerStyle: ViewStyle = deviceInfo.isBrowser ? ({ overflow: 'clip' } as object) : {};
