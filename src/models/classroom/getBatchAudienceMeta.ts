import { readNumeric, readRecord, readRecords } from '../../core/lib/readValues';

/** How a learner is enrolled in one batch of a module. */
export interface BatchAudienceMeta {
  batchId?: number;
  enrollmentType?: number;
  participantMode?: number;
  webhookResponse?: string | null;
  additionalBatches?: BatchAudienceMeta[];
}

/** Finds one batch in a module's or participant's `audienceMeta`, which covers all batches. */
export function getBatchAudienceMeta(audienceMeta: unknown, batchId: number): BatchAudienceMeta | undefined {
  if (!batchId) return undefined;
  const first: BatchAudienceMeta = readRecord(audienceMeta);
  const own = [first, ...readRecords(first.additionalBatches)].find(
    (entry) => readNumeric(entry.batchId) === batchId,
  );
  if (!own) return undefined;
  const { enrollmentType, participantMode, webhookResponse, additionalBatches } = own;
  return { enrollmentType, participantMode, webhookResponse, batchId, additionalBatches };
}
