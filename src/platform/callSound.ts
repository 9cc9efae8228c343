import { PermissionsAndroid, Platform } from 'react-native';
import InCallManager from 'react-native-incall-manager';
import { keepAwake } from './keepAwake';

const ANDROID_12 = 31;
const SETTLING = 1000;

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
    // As its last step it turns a tablet's screen on, for good: then the app has to let go of it.
    setTimeout(() => void keepAwake.on('call').then(() => keepAwake.off('call')), SETTLING);
  };
}
