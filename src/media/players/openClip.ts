import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { download } from '../../core/requests/downloads';
import { loadSound, type Sound } from '../../platform/audio';
import { files } from '../../platform/files';

const WEB_ADDRESS = /^https?:\/\//i;
const AAC = /\.aac(\?|$)/i;

let copies = 0;

/** Browsers record MP4, even into files that are called ".aac". */
async function isMP4(path: string): Promise<boolean> {
  const mark = await files.readBytes(path, { offset: 4, length: 4 }).catch(() => []);
  return String.fromCharCode(...mark) === 'ftyp';
}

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

/** Loads a sound. Resolves with null if `signal` was aborted in the meantime. */
export async function openClip({ url, isLocalFile, signal }: ClipOptions): Promise<Clip | null> {
  const source = isLocalFile || WEB_ADDRESS.test(url) ? url : SimpleFileHelper.getFileUrl(url);
  const isAACOniOS = PlatformHelper.isiOS() && AAC.test(source);
  // Several sounds may be fetched at once, such as those of comments.
  const name = `${files.temporaryDirectory}/attachment_audio_${Date.now()}${++copies}`;
  // The iOS player can't stream AAC files: download a copy first.
  let copy = isAACOniOS && WEB_ADDRESS.test(source) ? `${name}.aac` : null;
  const removeCopy = () => {
    if (copy) files.delete(copy).catch(() => undefined);
  };
  try {
    if (copy) {
      const { ok, status } = await download({ url: source, path: copy, signal });
      if (!ok) throw new Error(`The sound could not be fetched: ${status}`);
    }
    // The iOS player goes by a file's name, and not by what the file holds.
    if (isAACOniOS && (await isMP4(copy ?? source))) {
      if (copy) await files.move(copy, `${name}.m4a`);
      else await files.copy(source, `${name}.m4a`);
      copy = `${name}.m4a`;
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
