import { NativeModules, Platform } from 'react-native';
import InCallManager from 'react-native-incall-manager';
import { keepAwake } from './keepAwake';
import { PermissionName, permissions } from './permissions';

const ANDROID_12 = 31;
const SETTLING = 1000;

/** Since Android 12, an app notices wireless headphones only with the permission to see nearby devices. */
const findHeadphones = async () => {
  if (Platform.OS !== 'android' || Platform.Version < ANDROID_12) return;
  await permissions.request(PermissionName.NEARBY_DEVICES);
};

/**
 * Plays the other participants through the loudspeaker or headphones instead of the earpiece, until the
 * returned function is called.
 */
export function startCallSound(): () => void {
  // An installed app may be older than this native module, and an over-the-air update can't add it.
  if (!NativeModules.InCallManager) return () => {};
  let isOver = false;
  const start = () => {
    if (!isOver) InCallManager.start({ media: 'video' });
  };
  void findHeadphones().then(start, start);
  return () => {
    isOver = true;
    InCallManager.stop();
    // `InCallManager` ends by letting the screen turn off, or on tablets by keeping it on for ever. Restore
    // what the app needs afterwards.
    setTimeout(() => void keepAwake.renew(), SETTLING);
  };
}
