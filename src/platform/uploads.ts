import { File, FileMode, UploadType } from 'expo-file-system';
import { toFileUri } from './filePaths';
import { type ByteRange, files } from './files';
import { type FormField, multipartFrame } from './multipartBody';
import { normalizeUrl } from './normalizeUrl';
import { randomUUID } from './random';

export interface UploadRequest {
  url: string;
  method?: 'POST' | 'PUT' | 'PATCH';
  headers?: Record<string, string>;
  file: {
    path: string;
    mimeType?: string;
    /** Sends only this part of the file. */
    range?: ByteRange;
  };
  /** Sends a form that contains the file. Without it, the request body is the file alone. */
  form?: {
    /** Sent before the file, in this order. */
    fields?: FormField[];
    /** The file part's name, "file" by default. */
    fieldName?: string;
    fileName: string;
  };
  onProgress?: (sent: number, total: number) => void;
  signal?: AbortSignal;
}

interface FormFile {
  path: string;
  fieldName: string;
  fileName: string;
  mimeType?: string;
}

/** Several files in one form. */
export interface FormUploadRequest
  extends Pick<UploadRequest, 'url' | 'method' | 'headers' | 'onProgress' | 'signal'> {
  files: FormFile[];
}

export interface UploadResult {
  status: number;
  body: string;
}

const BLOCK = 256 * 1024;
const OTHER = 'application/octet-stream';

/** Copies in small blocks, so that a long video never sits in memory. */
async function append(target: File, source: File, range: ByteRange): Promise<void> {
  const reader = source.open(FileMode.ReadOnly);
  const writer = target.open(FileMode.Append);
  try {
    reader.offset = range.offset;
    for (let left = range.length; left > 0; ) {
      const bytes = await reader.readBytes(Math.min(BLOCK, left));
      if (bytes.length === 0) throw new Error('The file ended before the part to send');
      await writer.writeBytes(bytes);
      left -= bytes.length;
    }
  } finally {
    reader.close();
    writer.close();
  }
}

async function send(
  body: File,
  headers: Record<string, string>,
  request: Omit<FormUploadRequest, 'files'>,
): Promise<UploadResult> {
  const { status, body: answer } = await body.upload(normalizeUrl(request.url), {
    httpMethod: request.method ?? 'POST',
    uploadType: UploadType.BINARY_CONTENT,
    headers,
    // Without a connection, an iPhone's background session would wait for one instead of failing.
    sessionType: 'foreground',
    signal: request.signal,
    onProgress: ({ bytesSent, totalBytes }) => request.onProgress?.(bytesSent, totalBytes),
  });
  return { status, body: answer };
}

/** Removes the caller's "Content-Type": the functions below set the right one. */
const withoutType = (headers: Record<string, string> = {}) =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'content-type'));

const formType = (boundary: string) => `multipart/form-data; boundary=${boundary}`;

/** Resolves for every answer of the server; rejects when the connection fails or the upload is cancelled. */
export async function upload(request: UploadRequest): Promise<UploadResult> {
  const { form } = request;
  const source = new File(toFileUri(request.file.path));
  const mimeType = request.file.mimeType || OTHER;
  const headers = withoutType(request.headers);
  let body = source;
  let temporary: string | null = null;

  try {
    if (form || request.file.range) {
      temporary = `${files.temporaryDirectory}/upload-${randomUUID()}`;
      body = new File(toFileUri(temporary));
      const boundary = `korval-${randomUUID()}`;
      const frame = form
        ? multipartFrame(boundary, form.fields ?? [], {
            fieldName: form.fieldName ?? 'file',
            fileName: form.fileName,
            mimeType,
          })
        : { head: '', tail: '' };
      await body.write(frame.head);
      await append(body, source, request.file.range ?? { offset: 0, length: source.size });
      if (frame.tail) await body.write(frame.tail, { append: true });
      headers['Content-Type'] = form ? formType(boundary) : mimeType;
    } else {
      headers['Content-Type'] = mimeType;
    }
    return await send(body, headers, request);
  } finally {
    if (temporary) await files.delete(temporary).catch(() => undefined);
  }
}

/** Resolves and rejects like `upload`. */
export async function uploadForm(request: FormUploadRequest): Promise<UploadResult> {
  const temporary = `${files.temporaryDirectory}/upload-${randomUUID()}`;
  const body = new File(toFileUri(temporary));
  const boundary = `korval-${randomUUID()}`;
  try {
    await body.write('');
    for (const { path, mimeType = OTHER, ...names } of request.files) {
      const source = new File(toFileUri(path));
      await body.write(multipartFrame(boundary, [], { ...names, mimeType }).head, { append: true });
      await append(body, source, { offset: 0, length: source.size });
      await body.write('\r\n', { append: true });
    }
    await body.write(`--${boundary}--\r\n`, { append: true });
    return await send(body, { ...withoutType(request.headers), 'Content-Type': formType(boundary) }, request);
  } finally {
    await files.delete(temporary).catch(() => undefined);
  }
}
