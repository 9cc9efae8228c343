import { Platform } from 'react-native';
import { backgroundPlayers, setAudioMode } from './audioMode';
import { files } from './files';
import { mediaAddress } from './mediaAddress';
import { isRecording } from './recorder';

export interface SoundStatus {
  isPlaying: boolean;
  /** Seconds. */
  position: number;
  duration: number;
  hasEnded: boolean;
  /** A phone has lost the connection for too long: only loading the sound again helps. */
  hasFailed: boolean;
}

export interface NowPlaying {
  title?: string;
  artist?: string;
  artworkUrl?: string;
}

/** Positions and lengths are in seconds. */
export interface Sound {
  readonly duration: number;
  readonly position: number;
  readonly isPlaying: boolean;
  /** The sound can only be played from its beginning: `seek` always goes there. */
  readonly isUnseekable: boolean;
  play(): void;
  pause(): void;
  /** Pauses and goes back to the start. */
  stop(): void;
  seek(position: number): Promise<void>;
  setRate(rate: number): void;
  setVolume(volume: number): void;
  /**
   * The listener is also called when the system pauses the sound, for example during a phone call. Returns a
   * function that unsubscribes.
   */
  subscribe(listener: (status: SoundStatus) => void): () => void;
  /** Shows the sound and its controls on the lock screen; null removes them. */
  showOnLockScreen(info: NowPlaying | null): void;
  /** Frees the player. Call this when the sound is no longer needed, or it plays on. */
  release(): void;
}

export interface SoundOptions {
  headers?: Record<string, string>;
  /** Milliseconds between two status reports while playing. */
  updateInterval?: number;
  playsInBackground?: boolean;
}

const LOAD_TIMEOUT = 30_000;

const WEB_ADDRESS = /^https?:\/\//i;
const AAC = /\.aac(\?|$)/i;

const lockScreenControls = {
  showSeekForward: true,
  showSeekBackward: true,
  seekForwardIntervalSeconds: 30,
  seekBackwardIntervalSeconds: 10,
};

/** Loads a file (by path), an address or a sound that ships with the app; rejects when it cannot be played. */
export async function loadSound(source: string | number, options: SoundOptions = {}): Promise<Sound> {
  const { createAudioPlayer } = await import('expo-audio');
  const isFile = typeof source === 'string' && /^(\/|file:)/i.test(source);
  const uri = isFile ? await files.displayUrl(source) : source;
  await setAudioMode({
    playsInSilentMode: true,
    shouldPlayInBackground: options.playsInBackground ?? false,
    // "mixWithOthers" would show no lock-screen controls and stop the sound in the background.
    interruptionMode: options.playsInBackground ? 'doNotMix' : 'mixWithOthers',
    // Without this, iPhones stop a recording that is under way.
    allowsRecording: isRecording(),
  });
  const player = createAudioPlayer(
    typeof uri === 'number' ? uri : { uri: mediaAddress(uri), headers: options.headers },
    {
      updateInterval: options.updateInterval ?? 500,
    },
  );

  // Before somebody presses play, iPhones' browsers fetch only a sound's length, and the package waits for more.
  // Seen with expo-audio 58.0.
  (player as { media?: HTMLAudioElement }).media?.load();

  await new Promise<void>((resolve, reject) => {
    const end = (act: () => void) => {
      clearTimeout(timer);
      loading.remove();
      act();
    };
    const fail = (message: string) =>
      end(() => {
        player.release();
        reject(new Error(message));
      });
    const timer = setTimeout(() => fail('The sound took too long to load'), LOAD_TIMEOUT);
    const loading = player.addListener('playbackStatusUpdate', ({ isLoaded, error }) => {
      if (error) fail(error);
      else if (isLoaded) end(resolve);
    });
    if (player.isLoaded) end(resolve);
  });

  const subscriptions = new Set<{ remove(): void }>();
  // On phones, every call to a released player throws.
  let isReleased = false;
  const ask = (act: () => void) => {
    if (!isReleased) act();
  };
  if (options.playsInBackground) backgroundPlayers.add(player);
  return {
    get duration() {
      return isReleased ? 0 : player.duration;
    },
    get position() {
      return isReleased ? 0 : player.currentTime;
    },
    get isPlaying() {
      return !isReleased && player.playing;
    },
    // Android's player finds no position in plain AAC files.
    isUnseekable: Platform.OS === 'android' && typeof source === 'string' && AAC.test(source),
    play: () => ask(() => player.play()),
    pause: () => ask(() => player.pause()),
    stop: () =>
      ask(() => {
        player.pause();
        player.seekTo(0).catch(() => undefined);
      }),
    seek: async (position) => {
      if (!isReleased) await player.seekTo(position);
    },
    setRate: (rate) => ask(() => player.setPlaybackRate(rate)),
    setVolume: (volume) =>
      ask(() => {
        player.volume = volume;
      }),
    subscribe: (listener) => {
      if (isReleased) return () => {};
      const subscription = player.addListener('playbackStatusUpdate', (status) =>
        listener({
          isPlaying: status.playing,
          position: status.currentTime,
          duration: status.duration,
          hasEnded: status.didJustFinish,
          hasFailed: Platform.OS !== 'web' && Boolean(status.error),
        }),
      );
      subscriptions.add(subscription);
      return () => {
        if (subscriptions.delete(subscription)) subscription.remove();
      };
    },
    showOnLockScreen: (info) =>
      ask(() => {
        if (!info) {
          player.clearLockScreenControls();
          return;
        }
        // With a picture that isn't on the web, the call would throw on Android.
        const picture = info.artworkUrl ?? '';
        const artworkUrl = WEB_ADDRESS.test(picture) ? mediaAddress(picture) : undefined;
        player.setActiveForLockScreen(true, { ...info, artworkUrl }, lockScreenControls);
      }),
    release: () =>
      ask(() => {
        isReleased = true;
        backgroundPlayers.delete(player);
        for (const subscription of subscriptions) subscription.remove();
        subscriptions.clear();
        player.release();
      }),
  };
}
