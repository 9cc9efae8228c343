import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { upload } from '../../core/requests/uploads';
import { abortError } from '../../platform/abortError';
import { files } from '../../platform/files';
import { randomUUID } from '../../platform/random';
import { requestUploadToken } from './requests';

const MEBIBYTE = 1024 * 1024;

export interface ChunkedUpload {
  uri: string;
  /** Of letters, digits, "_" and dots. */
  fileName: string;
  /** The name that the server gets to see, where it is another. */
  formName?: string;
  mimeType: string;
  useVideoService?: boolean;
  isProfilePicture?: boolean;
  onProgress?: (sent: number, total: number) => void;
  signal: AbortSignal;
}

export interface UploadedChunks {
  /** The server's reply to the last chunk. */
  record: object;
  uploadToken: string;
}

/** Content that another app lends can only be read from its start on. */
async function ownFile(uri: string, fileName: string): Promise<{ path: string; isCopy: boolean }> {
  if (!/^content:/i.test(uri)) return { path: uri, isCopy: false };
  const path = `${files.temporaryDirectory}/${randomUUID()}-${fileName}`;
  await files.copy(uri, path);
  // Whoever leaves meanwhile hears no more of the upload, which would remove it.
  AppHelper.getSessionEnd().addEventListener('abort', () => void files.delete(path).catch(() => undefined));
  return { path, isCopy: true };
}

async function sendChunks(path: string, request: ChunkedUpload): Promise<UploadedChunks> {
  const { fileName, formName = fileName, mimeType, useVideoService = false, signal, onProgress } = request;
  const { size } = await files.info(path);
  // It would have no chunk, and so no answer either.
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
    const { status, body } = await upload({
      url: api,
      headers: header,
      file: { path, mimeType, range: { offset, length } },
      form: { fileName: formName, fields: data.map((field) => ({ name: field.name, value: field.data })) },
      // A request is longer than the chunk in it.
      onProgress: (sent) => onProgress?.(offset + Math.min(sent, length), size),
      signal,
    });
    if (status !== 200) throw new Error(`The server refused chunk ${number} of ${count}: ${status}`);
    if (number === count) return { record: JSON.parse(body), uploadToken };
  }
}

/**
 * Sends a file piece by piece, one after the other, and never holds more than a piece. Rejects at the first
 * failure and when cancelled; `completeUpload` finishes what this began.
 */
export async function uploadInChunks(request: ChunkedUpload): Promise<UploadedChunks> {
  const { path, isCopy } = await ownFile(request.uri, request.fileName);
  try {
    return await sendChunks(path, request);
  } finally {
    if (isCopy) await files.delete(path).catch(() => undefined);
  }
}
