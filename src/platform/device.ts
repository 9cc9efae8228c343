import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { PixelRatio, Platform } from 'react-native';
import { buildSettings } from './buildSettings';

export type PlatformName = 'ios' | 'android';

export interface DeviceInfo {
  /** A browser answers as Android unless a run setting says iOS. */
  platform: PlatformName;
  isBrowser: boolean;
  /** API level on Android, version text on iOS. */
  version: number | string;
  isTablet: boolean;
  isPad: boolean;
  brand: string;
  model: string;
  applicationName: string;
  versionName: string;
  buildNumber: string;
  pixelRatio: number;
}

const isBrowser = Platform.OS === 'web';
const platform: PlatformName = isBrowser
  ? buildSettings.PLATFORM === 'ios'
    ? 'ios'
    : 'android'
  : (Platform.OS as PlatformName);
const isTablet = isBrowser ? buildSettings.TABLET === 'true' : Device.deviceType === Device.DeviceType.TABLET;

export const deviceInfo: DeviceInfo = {
  platform,
  isBrowser,
  version: isBrowser ? (platform === 'ios' ? '18.0' : 35) : (Platform.Version as number | string),
  isTablet,
  isPad: platform === 'ios' && isTablet,
  brand: Device.brand ?? 'browser',
  model: Device.modelName ?? 'browser',
  applicationName: Application.applicationName ?? buildSettings.APP_NAME,
  versionName: Application.nativeApplicationVersion ?? buildSettings.VERSION,
  buildNumber: Application.nativeBuildVersion ?? '1',
  pixelRatio: PixelRatio.get(),
};
