import { readRecord, readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { getBatchAudienceMeta } from '../classroom/getBatchAudienceMeta';
import {
  getAllBatchesParticipationLog,
  getSelectedBatchParticipationLog,
} from '../classroom/participationLog';
import { readDate } from '../readDate';
import type { ModuleFields } from './ModuleFields';
import { ModuleEnrollmentTypes } from './moduleTypes';

const PRESENT = 0;

const isPresent = ({ attendance }: Record<string, any>) => attendance === PRESENT;

/** The learner's attendance in the batch that the module shows now. */
function logOfCurrentBatch({ participationLog, batchInfo }: ModuleFields): Record<string, any> {
  const log = readRecord(participationLog);
  if (!batchInfo || !Array.isArray(log.additionalParticipationLogs)) return log;
  return getSelectedBatchParticipationLog(getAllBatchesParticipationLog(log), batchInfo.batchId) ?? {};
}

function wasPresent(log: Record<string, any>): boolean {
  const sessions = readRecords(log.sessionParticipationLog);
  if (sessions.length === 0) return isPresent(log);
  return ApplicationSettingsHelper.isAllSessionAttendanceTobeConsideredForCompletion
    ? sessions.every(isPresent)
    : sessions.some(isPresent);
}

export const isUserPresent = (module: ModuleFields) => wasPresent(logOfCurrentBatch(module));

/** Whether the learner has attended any of their batches, including earlier ones. */
export const hasAttendedBatch = ({ participationLog }: ModuleFields) =>
  getAllBatchesParticipationLog(participationLog).some(wasPresent);

export const isSelfEnrolledToBatch = ({ audienceMeta }: ModuleFields, batchId: number): boolean =>
  getBatchAudienceMeta(audienceMeta, batchId)?.enrollmentType === ModuleEnrollmentTypes.SELF;

/** Some batches don't let their learners leave any more once registration has closed. */
export function isUnenrollRestricted({ batchInfo }: ModuleFields): boolean {
  const { registrationClosingDate, isNominationBatch, isUnenrollRestricted } = readRecord(
    batchInfo?.batchMetaData,
  );
  const closing = readDate(registrationClosingDate);
  if (!closing || isNominationBatch) return false;
  return closing.getTime() < Date.now() && isUnenrollRestricted === true;
}
