import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { PixelRatio, Platform } from 'react-native';
import { buildSettings } from './buildSettings';

export type PlatformName = 'ios' | 'android';

export interface DeviceInfo {
  platform: PlatformName;
  isBrowser: boolean;
  /** API level on Android, version text on iOS. */
  version: number | string;
  isTablet: boolean;
  isPad: boolean;
  /** A cheap Android phone: it ends an app soon after people leave it, even for the camera. */
  hasLittleMemory: boolean;
  brand: string;
  /** The company that makes the device; one company may have several brands. */
  manufacturer: string;
  model: string;
  applicationName: string;
  versionName: string;
  buildNumber: string;
  pixelRatio: number;
}

const platform = Platform.OS as PlatformName;
const isTablet = Device.deviceType === Device.DeviceType.TABLET;

export const deviceInfo: DeviceInfo = {
  platform,
  isBrowser: false,
  version: Platform.Version as number | string,
  isTablet,
  isPad: platform === 'ios' && isTablet,
  hasLittleMemory: platform === 'android' && Device.totalMemory !== null && Device.totalMemory < 4.5e9,
  brand: Device.brand ?? '',
  manufacturer: Device.manufacturer ?? '',
  model: Device.modelName ?? '',
  applicationName: Application.applicationName ?? buildSettings.APP_NAME,
  versionName: Application.nativeApplicationVersion ?? buildSettings.VERSION,
  buildNumber: Application.nativeBuildVersion ?? '1',
  pixelRatio: PixelRatio.get(),
};
