import { PixelRatio } from 'react-native';
import { buildSettings } from './buildSettings';
import type { DeviceInfo, PlatformName } from './device';

export type { DeviceInfo, PlatformName };

/** A browser answers as Android unless a run setting says iOS. */
const platform: PlatformName = buildSettings.PLATFORM === 'ios' ? 'ios' : 'android';
const isTablet = buildSettings.TABLET === 'true';

export const deviceInfo: DeviceInfo = {
  platform,
  isBrowser: true,
  version: platform === 'ios' ? '18.0' : 35,
  isTablet,
  isPad: platform === 'ios' && isTablet,
  hasLittleMemory: false,
  // The log shows it as the device.
  brand: navigator.userAgent,
  manufacturer: 'browser',
  model: 'browser',
  applicationName: buildSettings.APP_NAME,
  versionName: buildSettings.VERSION,
  buildNumber: '1',
  pixelRatio: PixelRatio.get(),
};
