import { readNumeric, readRecord, readRecords } from '../../core/lib/readValues';

/** A learner's attendance in one batch, in the values of `ModuleBatch.ParticipantAttendanceStatus`. */
export interface ParticipationLog {
  batchId?: number;
  attendance?: number;
  sessionParticipationLog?: { sessionId: number; attendance?: number }[] | null;
}

/** Splits a module's `participationLog` into one log for each batch that the learner has been in. */
export function getAllBatchesParticipationLog(participationLog: unknown): ParticipationLog[] {
  const first = readRecord(participationLog);
  return [first, ...readRecords<ParticipationLog>(first.additionalParticipationLogs)];
}

export const getSelectedBatchParticipationLog = (logs: ParticipationLog[], batchId: number) =>
  logs.find((log) => readNumeric(log.batchId) === batchId);
