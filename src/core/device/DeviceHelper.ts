import { deviceInfo } from '../../platform/device';
import { PlatformHelper } from './PlatformHelper';
import { windowSize } from './windowSize';

const TALL_PHONE_HEIGHT = 800;

export const DeviceHelper = {
  isTablet: () => (PlatformHelper.isiOS() ? PlatformHelper.isiPad() : deviceInfo.isTablet),
  isPhoneX: () => !DeviceHelper.isTablet() && windowSize.height >= TALL_PHONE_HEIGHT,
};
