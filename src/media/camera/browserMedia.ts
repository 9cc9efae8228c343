import { files } from '../../platform/files';
import { holdBlob } from '../../platform/heldBlobs';
import { isComputer } from '../../platform/isComputer';
import type { MediaOptions, PickedFile } from '../../platform/pickers';

// Takes photos and videos from a browser's camera stream.

const FILM_TYPES = ['video/mp4', 'video/webm'];
/** Without these codecs, Chrome would record MP4 videos that iPhones can't play. */
const FILM_FOR_IPHONES = 'video/mp4;codecs=avc1.42E01F,mp4a.40.2';

export const openStream = ({ mediaType, cameraType }: MediaOptions): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({
    video: { facingMode: cameraType === 'front' ? 'user' : 'environment' },
    audio: mediaType === 'video',
  });

async function toPicked(blob: Blob, name: string, includeBase64 = false): Promise<PickedFile> {
  const uri = holdBlob(blob);
  const [type] = blob.type.split(';');
  return {
    uri,
    type,
    fileName: `${name}_${Date.now()}.${type === 'image/jpeg' ? 'jpg' : type.slice(type.indexOf('/') + 1)}`,
    fileSize: blob.size,
    base64: includeBase64 ? await files.readBase64(uri) : undefined,
  };
}

export async function takePhoto(video: HTMLVideoElement, options: MediaOptions): Promise<PickedFile> {
  const { maxWidth = Infinity, maxHeight = Infinity, quality = 1, includeBase64 } = options;
  const { videoWidth, videoHeight } = video;
  const scale = Math.min(1, maxWidth / videoWidth, maxHeight / videoHeight);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(videoWidth * scale);
  canvas.height = Math.round(videoHeight * scale);
  canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
  if (!blob) throw new Error('The camera gave no picture');
  return toPicked(blob, 'Image', includeBase64);
}

/** Starts recording; calling the returned function stops it and gives the video. */
export function startFilm(stream: MediaStream): () => Promise<PickedFile> {
  // On phones, a video in the format for iPhones would stop as soon as the phone is turned.
  const types = isComputer() ? [FILM_FOR_IPHONES, ...FILM_TYPES] : FILM_TYPES;
  const mimeType = types.find((type) => MediaRecorder.isTypeSupported(type));
  const recorder = new MediaRecorder(stream, { mimeType });
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => parts.push(data);
  const ended = new Promise<void>((resolve) => {
    recorder.onstop = () => resolve();
  });
  recorder.start();
  return async () => {
    if (recorder.state !== 'inactive') recorder.stop();
    await ended;
    return toPicked(new Blob(parts, { type: recorder.mimeType }), 'Video');
  };
}
