import { abortError } from './abortError';
import { browserHeaders } from './browserHeaders';
import { readBlob } from './files.web';
import type { FormUploadRequest, UploadRequest, UploadResult } from './uploads';
import { whileMoving } from './whileMoving';

const OTHER = 'application/octet-stream';

export async function upload(request: UploadRequest): Promise<UploadResult> {
  const { file, form } = request;
  const whole = await readBlob(file.path);
  const type = file.mimeType || OTHER;
  const { offset, length } = file.range ?? { offset: 0, length: whole.size };
  const part = whole.slice(offset, offset + length, type);
  let body: Blob | FormData = part;
  if (form) {
    body = new FormData();
    for (const { name, value } of form.fields ?? []) body.append(name, value);
    body.append(form.fieldName ?? 'file', part, form.fileName);
  }
  return send(body, request);
}

/** Resolves and rejects like `upload`. */
export async function uploadForm(request: FormUploadRequest): Promise<UploadResult> {
  const form = new FormData();
  for (const { path, fieldName, fileName, mimeType = OTHER } of request.files) {
    form.append(fieldName, new Blob([await readBlob(path)], { type: mimeType }), fileName);
  }
  return send(form, request);
}

const send = (body: Blob | FormData, request: Omit<FormUploadRequest, 'files'>): Promise<UploadResult> =>
  whileMoving(
    (signal, handleMove) =>
      new Promise((resolve, reject) => {
        const call = new XMLHttpRequest();
        call.open(request.method ?? 'POST', request.url);
        // Leave "Content-Type" to the browser: for a form it includes the boundary, which only the browser knows.
        const headers = browserHeaders(request.headers, 'content-type');
        for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value);
        signal.addEventListener('abort', () => call.abort());
        call.upload.onprogress = ({ loaded, total }) => {
          handleMove(loaded);
          request.onProgress?.(loaded, total);
        };
        call.onreadystatechange = () => handleMove();
        call.onload = () => resolve({ status: call.status, body: call.responseText });
        call.onerror = () => reject(new Error('The upload failed'));
        call.onabort = () => reject(abortError('The upload was cancelled'));
        call.send(body);
      }),
    request.signal,
  );
