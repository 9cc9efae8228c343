import { AppHelper } from '../../core/AppHelper';
import { downloadHeaders } from '../../core/files/downloadHeaders';
import { readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';
import { sendCommandWithReply } from '../../core/requests/sendCommand';
import { upload } from '../../core/requests/uploads';
import type { PickedFile } from '../../platform/pickers';
import type { BatchLocation } from './openDirections';

/** A batch that somebody still has to mark as completed. */
export interface BatchToComplete {
  batchId: number;
  moduleId: number;
  moduleName: string;
  batchName: string;
  batchStartDate: string;
  batchEndDate: string;
  /** JSON text of `CompletionRules`. */
  batchMetaData: string;
}

export interface CompletionRules {
  isPhotoProofRequired?: boolean;
  /** The batch can be completed only at its venue and on its last day. */
  isStrictAdherence?: boolean;
  location?: BatchLocation | null;
}

export interface ParticipantCounts {
  totalParticipants: number;
  presentCount: number;
  unMarkedCount: number;
}

export interface Proof {
  attachmentId: number;
  fileUrl: string;
}

/** The content of a scanned attendance code. */
export interface AttendanceCode {
  moduleId?: number;
  batchId?: number;
  sessionId?: number;
}

/** A reply with an `errorCode` (one of `AttendanceQrErrorCodes`) is a refusal. */
export interface AttendanceReply {
  errorCode?: number | null;
  /** The venue, if the learner was refused for being somewhere else. */
  location?: BatchLocation | null;
  moduleName?: string;
  batchName?: string;
  sessionName?: string | null;
}

const moduleUrl = (path: string) => AppHelper.getApiUrl(`api/module/${path}`);
const ask = <Reply>(path: string) => expectReply(getJson<Reply | null>(moduleUrl(path)));

/** Attendance and completion of classroom batches. Each function rejects with the failure of its request. */
export const ClassroomBatchApi = {
  getBatchesToComplete: (skipCount: number, takeCount: number) =>
    ask<{ totalCount?: number; batchList?: BatchToComplete[] | null }>(
      `getBatchesToComplete?skipCount=${skipCount}&takeCount=${takeCount}&strictAdherence=true&photoProof=true`,
    ),

  getBatchParticipantStatusCount: async (moduleId: number, batchId: number): Promise<ParticipantCounts> => {
    const counts = await ask<Partial<ParticipantCounts>>(
      `getBatchParticipantStatusCount?moduleId=${urlPart(moduleId)}&batchId=${urlPart(batchId)}`,
    );
    return {
      totalParticipants: readNumber(counts.totalParticipants, 0),
      presentCount: readNumber(counts.presentCount, 0),
      unMarkedCount: readNumber(counts.unMarkedCount, 0),
    };
  },

  getBatchProofAttachments: async (moduleId: number, batchId: number) =>
    readRecords<Proof>(
      await getJson(
        moduleUrl(`${urlPart(moduleId)}/module-batch/${urlPart(batchId)}/completion-proof-attachments`),
      ),
    ),

  deleteBatchProofAttachment: (attachmentId: number) =>
    sendCommandWithReply(moduleUrl(`deleteBatchAttachment/${urlPart(attachmentId)}`)),

  markBatchAsCompleted: (moduleId: number, batchId: number) =>
    sendCommandWithReply(moduleUrl(`markBatchAsCompleted/${urlPart(moduleId)}/${urlPart(batchId)}`)),

  /** With `checkLocation`, the server checks whether the learner is at the venue. */
  updateAttandanceFromDashboardScanner: (
    { moduleId, batchId, sessionId = 0 }: AttendanceCode,
    checkLocation = true,
  ) =>
    expectReply(
      postJson<AttendanceReply | null>(
        AppHelper.getApiUrl(
          `api/classrooms/${urlPart(moduleId)}/batches/${urlPart(batchId)}/attendance?checkLocation=${checkLocation}`,
        ),
        { sessionId },
      ),
    ),

  /** Returns the proofs that the server has stored. */
  async uploadBatchAttachment(batchId: number, file: PickedFile): Promise<Proof[]> {
    const url = moduleUrl('uploadBatchAttachment');
    const { body } = await upload({
      url,
      headers: {
        ...downloadHeaders(url),
        type: 'attachment',
        batchId: String(batchId),
        isNomination: 'false',
        isProof: 'true',
      },
      file: { path: file.uri, mimeType: file.type },
      form: { fieldName: 'fileStream', fileName: file.fileName ?? 'photo.jpg' },
    });
    // The reply is JSON text inside a JSON string.
    return readRecords<Proof>(readRecord(JSON.parse(body)).attachments);
  },
};
