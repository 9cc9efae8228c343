import { AppHelper } from '../../core/AppHelper';
import { postJson } from '../../core/requests/request';
import { FileProcessResponse } from '../FileProcessResponse';

/** The video service takes files only with a token of theirs. */
export async function requestUploadToken(fileName: string): Promise<string> {
  const { COACHING } = AppHelper.MicroServiceTypes;
  const reply = await postJson<{ uploadToken?: string }>(
    AppHelper.getMicroServiceUrl(COACHING, 'api/video/upload/token'),
    { fileName },
  );
  if (!reply?.uploadToken) throw new Error('The server gave no upload token');
  return reply.uploadToken;
}

/** What the server says of an uploaded file; other fields are for the screen that attaches it. */
export interface CompletedUpload {
  url?: string;
  fileName?: string;
  attachmentId?: number;
  consumableUrl?: string;
  conversationStatus?: number;
}

export interface UploadToComplete {
  /** The server's reply to the last chunk. */
  record: object;
  /** Of the video service; empty for the file service. */
  uploadToken: string;
  contextId: number | string;
  contextType: number | string;
  /** The file service also does without. */
  attachmentId?: number | string;
}

const isAccepted = (reply: CompletedUpload | null) =>
  Boolean(reply?.consumableUrl) ||
  Number(reply?.conversationStatus) === FileProcessResponse.ConversionStatus.COMPLETED ||
  Number(reply?.attachmentId) > 0;

/** Ties the uploaded file to its owner; rejects unless the server says that it has the file. */
export async function completeUpload(upload: UploadToComplete): Promise<CompletedUpload> {
  const { record, uploadToken, contextId, contextType, attachmentId } = upload;
  const { COACHING, FILE_UPLOAD } = AppHelper.MicroServiceTypes;
  const reply = uploadToken
    ? await postJson<CompletedUpload>(AppHelper.getMicroServiceUrl(COACHING, 'api/video/upload/complete'), {
        contextId,
        attachmentId,
        contextType,
        uploadToken,
      })
    : await postJson<CompletedUpload>(
        AppHelper.getMicroServiceUrl(FILE_UPLOAD, 'api/fileUpload/completeUpload'),
        {
          ...record,
          contextId,
          ...(attachmentId !== undefined && { attachmentId: Number.parseInt(String(attachmentId), 10) || 0 }),
          contextType,
        },
      );
  if (!isAccepted(reply)) throw new Error('The server did not take the file');
  return reply;
}
