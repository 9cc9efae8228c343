import { browserHeaders } from './browserHeaders';
import type { DownloadRequest, DownloadResult } from './downloads';
import { toPath } from './filePaths';
import { writeBlob } from './files.web';

export async function download(request: DownloadRequest): Promise<DownloadResult> {
  const response = await fetch(request.url, {
    headers: browserHeaders(request.headers),
    // The browser may have cached a reply without CORS headers, which many file servers send.
    cache: 'no-cache',
    signal: request.signal,
  });
  const headers = Object.fromEntries(response.headers.entries());
  if (!response.ok) {
    await response.body?.cancel();
    return { ok: false, status: response.status, path: null, headers };
  }
  const total = Number(response.headers.get('content-length')) || -1;
  const parts: Uint8Array<ArrayBuffer>[] = [];
  let written = 0;
  const reader = response.body?.getReader();
  for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
    parts.push(next.value);
    written += next.value.length;
    request.onProgress?.(written, total);
  }
  const path = toPath(request.path);
  await writeBlob(path, new Blob(parts, { type: response.headers.get('content-type') ?? '' }));
  return { ok: true, status: response.status, path, headers };
}
