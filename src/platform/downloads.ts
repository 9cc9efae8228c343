import { createDownloadResumable, FileSystemSessionType } from 'expo-file-system/legacy';
import { abortError } from './abortError';
import { folderOf, toFileUri, toPath } from './filePaths';
import { files } from './files';

export interface DownloadRequest {
  url: string;
  /** Where the file goes; missing folders are made, a file already there is replaced once the new one is complete. */
  path: string;
  headers?: Record<string, string>;
  /** `total` is -1 while the server does not tell it. */
  onProgress?: (written: number, total: number) => void;
  signal?: AbortSignal;
}

export interface DownloadResult {
  /** True for a 2xx status: only then is there a file. */
  ok: boolean;
  status: number;
  path: string | null;
  headers: Record<string, string>;
}

/** Rejects when the connection fails and, with an `AbortError`, when it is cancelled. */
export async function download(request: DownloadRequest): Promise<DownloadResult> {
  const path = toPath(request.path);
  const partial = `${path}.part`;
  if (request.signal?.aborted) throw abortError('The download was cancelled');
  await files.makeFolder(folderOf(path));

  const task = createDownloadResumable(
    request.url,
    toFileUri(partial),
    // Without a connection, an iPhone's background session would wait for one instead of failing.
    { headers: request.headers, sessionType: FileSystemSessionType.FOREGROUND },
    ({ totalBytesWritten, totalBytesExpectedToWrite }) =>
      request.onProgress?.(totalBytesWritten, totalBytesExpectedToWrite),
  );
  const cancel = () => void task.cancelAsync().catch(() => undefined);
  request.signal?.addEventListener('abort', cancel);
  try {
    const result = await task.downloadAsync();
    if (!result || request.signal?.aborted) throw abortError('The download was cancelled');
    const ok = result.status >= 200 && result.status < 300;
    if (ok) await files.move(partial, path);
    return { ok, status: result.status, path: ok ? path : null, headers: result.headers };
  } finally {
    request.signal?.removeEventListener('abort', cancel);
    await files.delete(partial).catch(() => undefined);
  }
}
