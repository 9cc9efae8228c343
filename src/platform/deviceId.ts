import { Platform } from 'react-native';
import { keyValueStorage } from './keyValueStorage';
import { randomUUID } from './random';

const KEY = 'korval.deviceId';

/** A browser has no id of its own: it gets one that lasts as long as its storage. */
async function browserId(): Promise<string> {
  const stored = await keyValueStorage.getItem(KEY);
  if (stored) return stored;
  const id = randomUUID();
  await keyValueStorage.setItem(KEY, id);
  return id;
}

const read = async (): Promise<string | null> => {
  if (Platform.OS === 'web') return browserId();
  const { getAndroidId, getIosIdForVendorAsync } = await import('expo-application');
  return Platform.OS === 'android' ? getAndroidId() : getIosIdForVendorAsync();
};

/** An id for this device, the same at every start. */
export const deviceId = {
  /** "" until `get` has answered once. */
  known: '',
  async get(): Promise<string> {
    deviceId.known ||= (await read().catch(() => null)) ?? '';
    return deviceId.known;
  },
};
