import { files } from './files';

export interface SoundStatus {
  isPlaying: boolean;
  /** Seconds. */
  position: number;
  duration: number;
  hasEnded: boolean;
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
  play(): void;
  pause(): void;
  /** Pauses at the start. */
  stop(): void;
  seek(position: number): Promise<void>;
  setRate(rate: number): void;
  setVolume(volume: number): void;
  /** Also tells when the system pauses the sound, as for a call; the result ends it. */
  subscribe(listener: (status: SoundStatus) => void): () => void;
  /** Shows the sound on the lock screen with its controls, or takes it away with null. */
  showOnLockScreen(info: NowPlaying | null): void;
  /** Call it when the sound is no longer needed: it plays on otherwise. */
  release(): void;
}

export interface SoundOptions {
  headers?: Record<string, string>;
  /** Milliseconds between two status reports while playing. */
  updateInterval?: number;
  playsInBackground?: boolean;
}

const LOAD_TIMEOUT = 30_000;

const lockScreenControls = {
  showSeekForward: true,
  showSeekBackward: true,
  seekForwardIntervalSeconds: 30,
  seekBackwardIntervalSeconds: 10,
};

/** Loads a file (by path), an address or a sound that ships with the app; rejects when it cannot be played. */
export async function loadSound(source: string | number, options: SoundOptions = {}): Promise<Sound> {
  const { createAudioPlayer, setAudioModeAsync } = await import('expo-audio');
  const isFile = typeof source === 'string' && /^(\/|file:)/i.test(source);
  const uri = isFile ? await files.displayUrl(source) : source;
  await setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: options.playsInBackground ?? false,
    // The system shows its controls, and lets the sound go on, only where it isn't mixed with others.
    interruptionMode: options.playsInBackground ? 'doNotMix' : 'mixWithOthers',
  });
  const player = createAudioPlayer(typeof uri === 'number' ? uri : { uri, headers: options.headers }, {
    updateInterval: options.updateInterval ?? 500,
  });

  await new Promise<void>((resolve, reject) => {
    const end = (act: () => void) => {
      clearTimeout(timer);
      loading.remove();
      act();
    };
    const fail = (message: string) =>
      end(() => {
        player.remove();
        reject(new Error(message));
      });
    const timer = setTimeout(() => fail('The sound took too long to load'), LOAD_TIMEOUT);
    const loading = player.addListener('playbackStatusUpdate', ({ isLoaded, error }) => {
      if (error) fail(error);
      else if (isLoaded) end(resolve);
    });
    if (player.isLoaded) end(resolve);
  });

  return {
    get duration() {
      return player.duration;
    },
    get position() {
      return player.currentTime;
    },
    get isPlaying() {
      return player.playing;
    },
    play: () => player.play(),
    pause: () => player.pause(),
    stop: () => {
      player.pause();
      player.seekTo(0).catch(() => undefined);
    },
    seek: (position) => player.seekTo(position),
    setRate: (rate) => player.setPlaybackRate(rate),
    setVolume: (volume) => {
      player.volume = volume;
    },
    subscribe: (listener) => {
      const subscription = player.addListener('playbackStatusUpdate', (status) =>
        listener({
          isPlaying: status.playing,
          position: status.currentTime,
          duration: status.duration,
          hasEnded: status.didJustFinish,
        }),
      );
      return () => subscription.remove();
    },
    showOnLockScreen: (info) => {
      if (info) player.setActiveForLockScreen(true, info, lockScreenControls);
      else player.clearLockScreenControls();
    },
    release: () => player.remove(),
  };
}
