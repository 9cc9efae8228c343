import { deviceInfo } from '../../platform/device';

export const ANDROIDVERSION = { LOLLIPOP_1: 22, MARSHMALLOW: 23, ANDROID_R: 30, ANDROID_T: 33 } as const;

export const PlatformHelper = {
  isiOS: () => deviceInfo.platform === 'ios',
  /** False in browsers, even with the look of an iPhone. */
  isIosApp: () => deviceInfo.platform === 'ios' && !deviceInfo.isBrowser,
  /** False in browsers, even with the look of an Android phone. */
  isAndroidApp: () => deviceInfo.platform === 'android' && !deviceInfo.isBrowser,
  isAndroid: () => deviceInfo.platform === 'android',
  isiPad: () => deviceInfo.isPad,
  getPlatformName: () => (deviceInfo.platform === 'ios' ? 'iOS' : 'Android'),
  get version() {
    return deviceInfo.version;
  },
};
