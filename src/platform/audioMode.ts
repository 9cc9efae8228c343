import type { AudioMode } from 'expo-audio';
import { Platform } from 'react-native';

let calls = 0;
/** The newest mode from outside a call. Android returns to it afterwards. */
let ownMode: Partial<AudioMode> = {};

/** Functions that pause the sounds made to play on in the background. These would go on during a call, too. */
export const backgroundPauses = new Set<() => void>();

/** Sets how the app's own sounds go together with others. */
export async function setAudioMode(mode: Partial<AudioMode>): Promise<void> {
  // On Android, each change would switch a call to the loudspeaker.
  if (calls > 0 && Platform.OS === 'android') return;
  ownMode = { ...ownMode, ...mode };
  const { setAudioModeAsync } = await import('expo-audio');
  // On iPhones, a mode without recording would take the microphone from a call.
  await setAudioModeAsync(calls > 0 ? { ...mode, allowsRecording: true } : mode);
}

/** Lets the app's sounds play beside a call and leave its sound alone, until the returned function is called. */
export async function beginCallMode(): Promise<() => void> {
  for (const pause of backgroundPauses) pause();
  const before = ownMode;
  // Otherwise Android would report each sound of the app as a phone call.
  if (Platform.OS === 'android') await setAudioMode({ interruptionMode: 'mixWithOthers' });
  calls += 1;
  if (Platform.OS !== 'ios') {
    return () => {
      calls -= 1;
      setAudioMode(before).catch(() => undefined);
    };
  }

  // When the last of its own players ends, expo-audio closes the audio of the whole app, and with it the call.
  // This empty one never ends.
  const { createAudioPlayer } = await import('expo-audio');
  const keeper = createAudioPlayer(null, { keepAudioSessionActive: true });
  keeper.play();
  return () => {
    calls -= 1;
    keeper.release();
  };
}
