import { AppHelper } from '../../core/AppHelper';
import { postJson } from '../../core/requests/request';
import { FileProcessResponse } from '../FileProcessResponse';

/** Gets the token without which the video service accepts no file. */
export async function requestUploadToken(fileName: string): Promise<string> {
  const { COACHING } = AppHelper.MicroServiceTypes;
  const reply = await postJson<{ uploadToken?: string }>(
    AppHelper.getMicroServiceUrl(COACHING, 'api/video/upload/token'),
    { fileName },
  );
  if (!reply?.uploadToken) throw new Error('The server gave no upload token');
  return reply.uploadToken;
}

/** The server's answer about an uploaded file. Screens that attach the file may read more fields. */
export interface CompletedUpload {
  url?: string;
  fileName?: string;
  attachmentId?: number;
  consumableUrl?: string;
  conversationStatus?: number;
}

interface UploadToComplete {
  /** The server's reply to the last chunk. */
  record: object;
  /** Token of the video service; empty if the file went to the file service. */
  uploadToken: string;
  contextId: number | string;
  contextType: number | string;
  /** Optional for the file service. */
  attachmentId?: number | string;
}

const isAccepted = (reply: CompletedUpload | null) =>
  Boolean(reply?.consumableUrl) ||
  Number(reply?.conversationStatus) === FileProcessResponse.ConversionStatus.COMPLETED ||
  Number(reply?.attachmentId) > 0;

/**
 * Attaches an uploaded file to the record that `contextId` and `contextType` name. Rejects unless the server
 * confirms that it has the file.
 */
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
