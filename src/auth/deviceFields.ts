import { deviceInfo } from '../platform/device';
import { deviceId } from '../platform/deviceId';

/** What the server notes about the device of a session. */
export const deviceFields = async () => ({
  deviceId: await deviceId.get(),
  deviceType: `${deviceInfo.brand} ${deviceInfo.model}`,
});
