import type { AudioMode } from 'expo-audio';
import type { VideoPlayer } from 'expo-video';
import { Platform } from 'react-native';
import { takeTurn } from './playTurns';

let calls = 0;
/** The last mode that was set outside a call. The app returns to it after the call. */
let ownMode: Partial<AudioMode> = { playsInSilentMode: true };

/** Players whose sound continues in the background */
export const backgroundPlayers = new Set<{ readonly playing: boolean }>();

/** While something plays in the background, or a call continues there, iPhones let the app run. */
export const playsInBackground = () => calls > 0 || [...backgroundPlayers].some(({ playing }) => playing);

type Film = Pick<VideoPlayer, 'audioMixingMode'>;
const films = new Set<Film>();
let filmMode: Film['audioMixingMode'] = 'auto';

/** Sets how Android's videos mix with other sounds: those that are open now, and later ones. */
export function setFilmMode(mode: typeof filmMode) {
  filmMode = mode;
  for (const film of films) film.audioMixingMode = mode;
}

/** Lets a video follow `setFilmMode` until the returned function is called. */
export function addFilm(film: Film): () => void {
  films.add(film);
  film.audioMixingMode = filmMode;
  return () => void films.delete(film);
}

/** Sets how the app's own sounds mix with others. */
export async function setAudioMode(mode: Partial<AudioMode>): Promise<void> {
  // On Android, each change would switch a call to the loudspeaker.
  // Seen with expo-audio 58.0.
  if (calls > 0 && Platform.OS === 'android') return;
  // A recording that begins during a call may continue after it.
  const kept = calls > 0 ? { allowsRecording: mode.allowsRecording } : mode;
  ownMode = { ...ownMode, ...kept };
  const { setAudioModeAsync } = await import('expo-audio');
  // On iPhones, a mode without recording would take the microphone from a call.
  await setAudioModeAsync(calls > 0 ? { ...mode, allowsRecording: true } : mode);
}

/**
 * When the last of its own players pauses or ends, expo-audio closes the audio of the whole iPhone app, and
 * with it a call, a video or a recording. This starts an empty player, which never ends by itself: call the
 * returned function to end it.
 */
// Seen with expo-audio 58.0.
export async function keepSoundOpen(): Promise<() => void> {
  if (Platform.OS !== 'ios') return () => {};
  const { createAudioPlayer } = await import('expo-audio');
  const keeper = createAudioPlayer(null, { keepAudioSessionActive: true });
  keeper.play();
  return () => keeper.release();
}

/** Stops the app's own sounds for a recording or dictation. Call the returned function when that ends. */
export async function beginSound(): Promise<() => void> {
  const close = await keepSoundOpen().catch(() => undefined);
  const endTurn = takeTurn();
  return () => {
    endTurn();
    close?.();
  };
}

/**
 * Lets the app's sounds play during a call without changing the call's own sound, until the returned function
 * is called.
 */
export async function beginCallMode(): Promise<() => void> {
  const { setAudioModeAsync } = await import('expo-audio');
  // Otherwise Android would report each sound of the app as a phone call.
  if (Platform.OS === 'android') await setAudioModeAsync({ interruptionMode: 'mixWithOthers' });
  calls += 1;
  const close = await keepSoundOpen().catch(() => undefined);
  return () => {
    calls -= 1;
    close?.();
    setAudioMode(ownMode).catch(() => undefined);
  };
}
