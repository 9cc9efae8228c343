import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { isWebPage } from '../../core/lib/isWebPage';
import { againOnReturn } from '../../core/requests/againOnReturn';
import { type UploadRequest, upload } from '../../core/requests/uploads';
import { abortError } from '../../platform/abortError';
import { files } from '../../platform/files';
import { randomUUID } from '../../platform/random';
import { requestUploadToken } from './requests';

const MEBIBYTE = 1024 * 1024;

export interface ChunkedUpload {
  uri: string;
  /** May contain only letters, digits, "_" and dots. */
  fileName: string;
  /** The name that is sent to the server, if it differs from `fileName`. */
  formName?: string;
  mimeType: string;
  useVideoService?: boolean;
  isProfilePicture?: boolean;
  onProgress?: (sent: number, total: number) => void;
  signal: AbortSignal;
}

interface UploadedChunks {
  /** The server's reply to the last chunk. */
  record: object;
  uploadToken: string;
}

/** Chunks begin anywhere, but another app's file ("content:") can only be read from its start: copy it. */
async function ownFile(uri: string, fileName: string): Promise<{ path: string; isCopy: boolean }> {
  if (!/^content:/i.test(uri)) return { path: uri, isCopy: false };
  const path = `${files.temporaryDirectory}/${randomUUID()}-${fileName}`;
  await files.copy(uri, path);
  // After a logout the upload's promise never settles, so `uploadInChunks` would not delete the copy.
  AppHelper.getSessionEnd().addEventListener('abort', () => void files.delete(path).catch(() => undefined));
  return { path, isCopy: true };
}

async function sendChunks(path: string, request: ChunkedUpload): Promise<UploadedChunks> {
  const { fileName, formName = fileName, mimeType, useVideoService = false, signal, onProgress } = request;
  const { size } = await files.info(path);
  // An empty file has no chunks, so the server would never answer.
  if (size === 0) throw new Error('The file is empty');
  const stopIfCancelled = () => {
    if (signal.aborted) throw abortError('The upload was cancelled');
  };
  stopIfCancelled();
  onProgress?.(0, size);

  const { FILE_UPLOAD, VIDEO_UPLOAD } = AppHelper.MicroServiceTypes;
  const url = useVideoService
    ? AppHelper.getMicroServiceUrl(VIDEO_UPLOAD, 'videos/multipart/upload')
    : AppHelper.getMicroServiceUrl(FILE_UPLOAD, 'api/fileUpload/Upload');
  const uploadToken = useVideoService ? await requestUploadToken(fileName) : '';
  const chunkSize = useVideoService ? 5 * MEBIBYTE : MEBIBYTE;
  const count = Math.ceil(size / chunkSize);
  const identifier = `${size}-${fileName.replaceAll('.', '')}`;

  for (let number = 1; ; number++) {
    stopIfCancelled();
    const offset = (number - 1) * chunkSize;
    const length = Math.min(chunkSize, size - offset);
    const { api, header, data } = SimpleFileHelper.getResumableUploadInfo(
      size,
      formName,
      mimeType,
      number,
      length,
      count,
      identifier,
      uploadToken,
      url,
      request.isProfilePicture,
    );
    const chunk: UploadRequest = {
      url: api,
      headers: header,
      file: { path, mimeType, range: { offset, length } },
      form: { fileName: formName, fields: data.map((field) => ({ name: field.name, value: field.data })) },
      // `sent` also counts the form fields around the chunk.
      onProgress: (sent) => onProgress?.(offset + Math.min(sent, length), size),
      signal,
    };
    let tries = 0;
    const { status, body } = await againOnReturn(() => {
      tries += 1;
      return upload(chunk);
    }, signal);
    // The server may already have this chunk, and accepts none twice: send the whole file again.
    if (status !== 200 && tries > 1) return sendChunks(path, request);
    if (status !== 200) throw new Error(`The server refused chunk ${number} of ${count}: ${status}`);
    // A proxy, a sign-on page or a Wi-Fi portal has taken the chunk: the file would lack it.
    if (isWebPage(body)) throw new Error(`Chunk ${number} of ${count} did not reach the server`);
    if (number === count) return { record: JSON.parse(body), uploadToken };
  }
}

/**
 * Sends a file in chunks, one after the other, so that memory never holds more than one. Rejects at the first
 * failure and when cancelled. Call `completeUpload` afterwards.
 */
export async function uploadInChunks(request: ChunkedUpload): Promise<UploadedChunks> {
  const { path, isCopy } = await ownFile(request.uri, request.fileName);
  try {
    return await sendChunks(path, request);
  } finally {
    if (isCopy) await files.delete(path).catch(() => undefined);
  }
}
