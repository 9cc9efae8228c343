import type { VideoThumbnail } from 'expo-video';
import { toPath } from './filePaths';

/** In pixels. */
const LARGEST = { maxWidth: 720, maxHeight: 720 };

/** Reads the first picture of a film on the phone, as a source for `CachedImage`. */
export async function firstPictureOf(film: string): Promise<VideoThumbnail> {
  // Browsers play films without this package, so they should not have to load it.
  const { createVideoPlayer } = await import('expo-video');
  // Android reads the film by this address without decoding it.
  const player = createVideoPlayer(`file://${toPath(film)}`);
  try {
    const [picture] = await player.generateThumbnailsAsync(0, LARGEST);
    return picture;
  } finally {
    player.release();
  }
}
