import { AppHelper } from '../../core/AppHelper';
import { downloadHeaders } from '../../core/files/downloadHeaders';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { postJson } from '../../core/requests/request';
import { upload } from '../../core/requests/uploads';
import type { ServerRecord } from '../../models/ServerRecord';
import type { PickedFile } from '../../platform/pickers';
import { FileProcessResponse } from '../FileProcessResponse';

/** Sends a request to the service that converts documents into pages. */

const send = (operation: string, record: FileProcessResponse) =>
  postJson<ServerRecord<FileProcessResponse> | null>(
    AppHelper.getApiUrl(`api/documentParser/${operation}`),
    record,
  );

export const abortFileProcessing = (record: FileProcessResponse) =>
  send('abortFileProcessingOperation', record);

interface DocumentUpload {
  file: PickedFile;
  /** Names the record that the document is attached to. */
  context: { contextId: string; contextType: string; attachmentId: string };
  onProgress: (fraction: number) => void;
  signal: AbortSignal;
}

export async function uploadDocument(request: DocumentUpload): Promise<FileProcessResponse> {
  const { file, context, onProgress, signal } = request;
  const url = AppHelper.getApiUrl('/api/documentParser/Upload');
  const { status, body } = await upload({
    url,
    headers: { ...downloadHeaders(url), ...context },
    file: { path: file.uri, mimeType: file.type },
    form: { fileName: SimpleFileHelper.replaceSpaceInFileName(file.fileName ?? '') },
    onProgress: (sent, total) => onProgress(sent / (total || 1)),
    signal,
  });
  if (status < 200 || status > 299) throw new Error(`The document was refused: ${status}`);
  // The reply's `message` is itself JSON text: the record has to be parsed out of it.
  return new FileProcessResponse(JSON.parse(JSON.parse(body).message));
}

export interface Conversion {
  record: FileProcessResponse;
  wait: (milliseconds: number) => Promise<void>;
  /** Called with the share of pages converted so far, from 0 to 1, and the newest record. */
  onProgress: (fraction: number, record: FileProcessResponse) => void;
}

/** Asks the server every two seconds until all pages are converted. Rejects if the conversion fails. */
export async function awaitConversion({
  record,
  wait,
  onProgress,
}: Conversion): Promise<FileProcessResponse> {
  let current = record;
  for (let fraction = 0; !current.isConversionProcessCompleted(); ) {
    onProgress(fraction, current);
    await wait(2000);
    current = new FileProcessResponse(await send('getStatus', current));
    const { conversationStatus, pagesConverted, noOfPages } = current;
    const hasEnded = !current.isConversionNotStarted() && !current.isConversionProcessInProgress();
    if (hasEnded && !current.isConversionProcessCompleted()) {
      throw new Error(`The conversion ended with status ${conversationStatus}`);
    }
    fraction = current.isConversionProcessInProgress() && noOfPages > 0 ? pagesConverted / noOfPages : 0;
  }
  return current;
}
