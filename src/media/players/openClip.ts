import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { download } from '../../core/requests/downloads';
import { loadSound, type Sound } from '../../platform/audio';
import { files } from '../../platform/files';

const WEB_ADDRESS = /^https?:\/\//i;
const AAC = /\.aac(\?|$)/i;

export interface Clip {
  sound: Sound;
  /** Stops the sound and deletes the temporary copy of its file. */
  close(): void;
}

interface ClipOptions {
  url: string;
  isLocalFile: boolean;
  signal: AbortSignal;
}

/** Loads a sound. Resolves with null if `signal` was aborted meanwhile. */
export async function openClip({ url, isLocalFile, signal }: ClipOptions): Promise<Clip | null> {
  const source = isLocalFile || WEB_ADDRESS.test(url) ? url : SimpleFileHelper.getFileUrl(url);
  // The iOS player can't stream AAC files: download a copy first.
  const isCopied = PlatformHelper.isiOS() && WEB_ADDRESS.test(source) && AAC.test(source);
  const copy = isCopied ? `${files.temporaryDirectory}/attachment_audio_${Date.now()}.aac` : null;
  const removeCopy = () => {
    if (copy) files.delete(copy).catch(() => undefined);
  };
  try {
    if (copy) {
      const { ok, status } = await download({ url: source, path: copy, signal });
      if (!ok) throw new Error(`The sound could not be fetched: ${status}`);
    }
    const sound = signal.aborted ? null : await loadSound(copy ?? source);
    if (sound && !signal.aborted) {
      const close = () => {
        sound.stop();
        sound.release();
        removeCopy();
      };
      return { sound, close };
    }
    sound?.release();
    removeCopy();
    return null;
  } catch (error) {
    removeCopy();
    if (signal.aborted) return null;
    throw error;
  }
}
