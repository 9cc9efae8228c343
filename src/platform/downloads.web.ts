import { browserHeaders } from './browserHeaders';
import type { DownloadRequest, DownloadResult } from './downloads';
import { toPath } from './filePaths';
import { writeBlob } from './files.web';
import { whileMoving } from './whileMoving';

/** Fetches a file without storing it. `file` is null if the server refuses. */
export const fetchFile = ({ url, headers, onProgress, signal }: Omit<DownloadRequest, 'path'>) =>
  whileMoving(async (ownSignal, handleMove) => {
    const response = await fetch(url, {
      headers: browserHeaders(headers),
      // The browser may have cached a reply without CORS headers, which many file servers send.
      cache: 'no-cache',
      signal: ownSignal,
    });
    handleMove();
    if (!response.ok) {
      await response.body?.cancel();
      return { response, file: null };
    }
    const total = Number(response.headers.get('content-length')) || -1;
    const parts: Uint8Array<ArrayBuffer>[] = [];
    let written = 0;
    const reader = response.body?.getReader();
    for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
      handleMove();
      parts.push(next.value);
      written += next.value.length;
      onProgress?.(written, total);
    }
    return { response, file: new Blob(parts, { type: response.headers.get('content-type') ?? '' }) };
  }, signal);

export async function download(request: DownloadRequest): Promise<DownloadResult> {
  const { response, file } = await fetchFile(request);
  const { status } = response;
  const headers = Object.fromEntries(response.headers.entries());
  if (!file) return { ok: false, status, path: null, headers };
  const path = toPath(request.path);
  await writeBlob(path, file);
  return { ok: true, status, path, headers };
}
