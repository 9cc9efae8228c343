import { DeviceEventEmitter, NativeModules, Platform } from 'react-native';
import InCallManager from 'react-native-incall-manager';
import { beginCallMode, setFilmMode } from './audioMode';
import { keepAwake } from './keepAwake';
import { PermissionName, permissions } from './permissions';
import { takeTurn } from './playTurns';

const ANDROID_12 = 31;
const SETTLING = 1000;

/** Since Android 12, an app notices wireless headphones only with the permission to see nearby devices. */
const findHeadphones = async () => {
  if (Platform.OS !== 'android' || Platform.Version < ANDROID_12) return;
  await permissions.request(PermissionName.NEARBY_DEVICES);
};

/** Android's codes for sound that another app needs for a while, such as a phone call, and gives back. */
const TAKEN = -2;
const GIVEN_BACK = 1;
/** Another app plays from now on. A sound that was taken before is then never given back. */
const LOST = -1;

/**
 * Plays the other participants through the loudspeaker or headphones instead of the earpiece, until the
 * returned function is called. Android keeps playing them during a phone call: `onPhoneCall` is called when
 * one begins and ends.
 */
export function startCallSound(onPhoneCall: (isCalling: boolean) => void): () => void {
  // An installed app may be older than this native module, and an over-the-air update can't add it.
  if (!NativeModules.InCallManager) return () => {};
  let isOver = false;
  let endMode: (() => void) | undefined;
  const start = async () => {
    await findHeadphones().catch(() => undefined);
    if (isOver) return;
    endMode = await beginCallMode().catch(() => undefined);
    if (isOver) endMode?.();
    // On iPhones, `InCallManager` would answer each change of the sound with another one, forever. Calls are
    // heard aloud there without it (plugins/iosDefaults.cjs).
    // Seen with react-native-incall-manager 4.3.
    else if (Platform.OS === 'android') {
      // A call and a video would take the sound from each other: the video would stop, and once it played
      // again, the call would no longer notice phone calls.
      // Seen with expo-video 58.0.
      setFilmMode('mixWithOthers');
      InCallManager.start({ media: 'video' });
    }
  };
  void start();
  const focus = DeviceEventEmitter.addListener('onAudioFocusChange', ({ eventCode }) => {
    // Otherwise, whatever the app plays beside the call would continue during the phone call.
    if (eventCode === TAKEN) takeTurn();
    if ([TAKEN, GIVEN_BACK, LOST].includes(eventCode)) onPhoneCall(eventCode === TAKEN);
  });
  return () => {
    isOver = true;
    focus.remove();
    endMode?.();
    setFilmMode('auto');
    InCallManager.stop();
    // `InCallManager` ends by letting the screen turn off, or on tablets by keeping it on forever. Restore
    // what the app needs afterwards.
    setTimeout(() => void keepAwake.renew(), SETTLING);
  };
}
