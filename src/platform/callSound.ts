import { NativeModules, Platform } from 'react-native';
import InCallManager from 'react-native-incall-manager';
import { keepAwake } from './keepAwake';
import { PermissionName, permissions } from './permissions';

const ANDROID_12 = 31;
const SETTLING = 1000;

/** From there on Android tells only who may see devices nearby that wireless headphones are in use. */
const findHeadphones = async () => {
  if (Platform.OS !== 'android' || Platform.Version < ANDROID_12) return;
  await permissions.request(PermissionName.NEARBY_DEVICES);
};

/** Brings what others say to the loudspeaker, or to headphones, in place of the earpiece, until the result is called. */
export function startCallSound(): () => void {
  // An update over the air brings no native code to apps that were built without it.
  if (!NativeModules.InCallManager) return () => {};
  let isOver = false;
  const start = () => {
    if (!isOver) InCallManager.start({ media: 'video' });
  };
  void findHeadphones().then(start, start);
  return () => {
    isOver = true;
    InCallManager.stop();
    // As its last steps it lets the screen go dark, whoever needs it, and turns a tablet's on for good.
    setTimeout(() => void keepAwake.renew(), SETTLING);
  };
}
