import { PermissionsAndroid, Platform } from 'react-native';
import InCallManager from 'react-native-incall-manager';

const ANDROID_12 = 31;

/** From there on Android tells only who may see devices nearby that wireless headphones are in use. */
const findHeadphones = async () => {
  if (Platform.OS !== 'android' || Platform.Version < ANDROID_12) return;
  await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.BLUETOOTH_CONNECT);
};

/** Brings what others say to the loudspeaker, or to headphones, in place of the earpiece, until the result is called. */
export function startCallSound(): () => void {
  let isOver = false;
  const start = () => {
    if (!isOver) InCallManager.start({ media: 'video' });
  };
  void findHeadphones().then(start, start);
  return () => {
    isOver = true;
    InCallManager.stop();
    // On tablets it would stay on for good.
    InCallManager.setKeepScreenOn(false);
  };
}
