import { readNumeric, readRecord, readRecords } from '../../core/lib/readValues';
import type { ModuleFields } from '../module/ModuleFields';
import type { BatchAudienceMeta } from './getBatchAudienceMeta';

/** The batches of a module that the learner is in. */
export function getEnrolledBatchIds({
  batchInfo,
  audienceMeta,
}: Pick<ModuleFields, 'batchInfo' | 'audienceMeta'>): number[] {
  const audience: BatchAudienceMeta = readRecord(audienceMeta);
  const others = readRecords(audience.additionalBatches).map(({ batchId }) => batchId);
  const ids = others.length > 0 ? [...others, audience.batchId] : [batchInfo?.batchId ?? audience.batchId];
  return ids.map(readNumeric).filter((id): id is number => Boolean(id));
}
