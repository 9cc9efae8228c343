import type { VideoThumbnail } from 'expo-video';
import { toPath } from './filePaths';

/** In pixels. */
const MAX_SIZE = { maxWidth: 720, maxHeight: 720 };

/** Reads the first picture of a video on the phone, as a source for `CachedImage`. */
export async function createThumbnail(video: string): Promise<VideoThumbnail> {
  // Browsers play videos without this package, so they should not have to load it.
  const { createVideoPlayer } = await import('expo-video');
  // Android reads the video by this address without decoding it.
  const player = createVideoPlayer(`file://${toPath(video)}`);
  // The picture doesn't need it, but Android would load nearly a minute of the video, up to 140 MB.
  // Seen with expo-video 58.0.
  player.bufferOptions = { preferredForwardBufferDuration: 1 };
  try {
    const [picture] = await player.generateThumbnailsAsync(0, MAX_SIZE);
    return picture;
  } finally {
    player.release();
  }
}
