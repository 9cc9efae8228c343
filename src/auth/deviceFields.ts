import { deviceInfo } from '../platform/device';
import { deviceId } from '../platform/deviceId';

/** What each sign-in sends to the server about the device. */
export const deviceFields = async () => ({
  deviceId: await deviceId.get(),
  deviceType: `${deviceInfo.manufacturer} ${deviceInfo.model}`,
});
