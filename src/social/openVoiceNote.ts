import { PlatformHelper } from '../core/device/PlatformHelper';
import { type Clip, openClip } from '../media/players/openClip';
import type { Sound, SoundStatus } from '../platform/audio';

type UsedByView = 'duration' | 'position' | 'isUnseekable' | 'play' | 'pause' | 'stop' | 'seek' | 'subscribe';

export interface VoiceNote extends Pick<Clip, 'close'> {
  sound: Pick<Sound, UsedByView>;
  /** Frees the player of a paused sound if another one can later continue from the same place. */
  freePlayer?(): void;
}

/**
 * Loads a sound, as `openClip` does. Android lets an app have some 40 players, and a chat may show more sounds: so
 * there, a file on the device has a player only from `play` to `stop` or `freePlayer`.
 */
export async function openVoiceNote(options: Parameters<typeof openClip>[0]): Promise<VoiceNote | null> {
  const first = await openClip(options);
  if (!first || !options.isLocalFile || !PlatformHelper.isAndroidApp()) return first;
  const { duration, isUnseekable } = first.sound;
  first.close();

  let notify: (status: SoundStatus) => void = () => {};
  const reportStop = (hasFailed: boolean) =>
    notify({ isPlaying: false, position: 0, duration, hasEnded: false, hasFailed });
  let clip: Clip | null = null;
  let loading = new AbortController();
  /** Where to start once the sound has a player. */
  let start = 0;
  const load = async () => {
    loading.abort();
    loading = new AbortController();
    const opened = await openClip({ ...options, signal: loading.signal });
    if (!opened) return;
    clip = opened;
    clip.sound.subscribe((status) => notify(status));
    if (start > 0) clip.sound.seek(start).catch(() => undefined);
    clip.sound.play();
  };
  const close = () => {
    loading.abort();
    clip?.close();
    clip = null;
    start = 0;
  };
  return {
    sound: {
      get duration() {
        return clip?.sound.duration || duration;
      },
      get position() {
        return clip?.sound.position ?? start;
      },
      isUnseekable,
      play: () => {
        if (clip) clip.sound.play();
        else load().catch(() => reportStop(true));
      },
      pause: () => {
        if (clip) clip.sound.pause();
        else loading.abort();
      },
      stop: () => {
        close();
        reportStop(false);
      },
      seek: async (position) => {
        start = position;
        await clip?.sound.seek(position);
      },
      subscribe: (listener) => {
        notify = listener;
        return () => {
          notify = () => {};
        };
      },
    },
    freePlayer: () => {
      if (!clip || isUnseekable) return;
      const { position } = clip.sound;
      close();
      start = position;
    },
    close,
  };
}
