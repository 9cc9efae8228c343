import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { Module } from '../../models/module/Module';
import { readDate } from '../../models/readDate';
import { EnrollmentStatusCodes } from '../EnrollmentConstants';
import type { EnrollableReportee } from '../ReporteeEnrollmentAPIHelper';

const { CAN_ENROLL, ENROLLED, BATCH_INSTRUCTOR, ACTIVE_IN_SINGLE_BATCH, ACTIVE_IN_MULTI_BATCH, EVALUATOR } =
  EnrollmentStatusCodes;

export interface ReporteeEnrolment {
  action: 'enroll' | 'unEnroll' | null;
  isDisabled: boolean;
  /** Why somebody cannot be enrolled, or what to know before. */
  warning: string;
}

const isPast = (date: unknown) => {
  const time = readDate(date)?.getTime();
  return time !== undefined && time < Date.now();
};

function isBatchFull({ capacity, waitlistCapacity, allowWaitList, batchParticipants }: ModuleBatch): boolean {
  const [seats, waitingPlaces] = [Number(capacity) || 0, Number(waitlistCapacity) || 0];
  // No number means no limit, for the seats and for the waitlist.
  if (seats === 0 || (allowWaitList && waitingPlaces === 0)) return false;
  return batchParticipants.length >= seats + (allowWaitList ? waitingPlaces : 0);
}

const isBatchClosed = (batch: ModuleBatch) =>
  batch.isUnenrollRestricted ||
  isPast(batch.batchStartDate) ||
  isPast(batch.registrationClosingDate) ||
  isBatchFull(batch);

function getWarningText(code: number | undefined, message: string, isClassroom: boolean): string {
  const { module } = CurrentLanguage.Language;
  switch (code) {
    case ENROLLED:
      return fillTerms(isClassroom ? module.alreadyEnrolledBatch : module.alreadyEnrolled);
    case BATCH_INSTRUCTOR:
      return fillTerms(module.batchInstructor);
    case ACTIVE_IN_SINGLE_BATCH:
      return fillTerms(module.alreadyEnrolledOtherBatch).replace('{0}', () => message);
    case ACTIVE_IN_MULTI_BATCH:
      return fillTerms(module.alreadyEnrolledMultiBatch);
    case EVALUATOR:
      return fillTerms(module.evaluator);
    default:
      return '';
  }
}

/** What a manager can do with a reportee in a module or batch, given the enrolment status from the server. */
export function getReporteeEnrolment(
  { enrollmentDetail }: EnrollableReportee,
  { moduleType }: Module,
  batch?: ModuleBatch,
): ReporteeEnrolment {
  const code = enrollmentDetail?.enrollmentStatusCode;
  const isClassroom = moduleType === Module.ModuleTypes.CLASSROOM;
  const isActiveElsewhere = code === ACTIVE_IN_SINGLE_BATCH || code === ACTIVE_IN_MULTI_BATCH;
  const canEnroll =
    code === CAN_ENROLL ||
    (isActiveElsewhere && Boolean(ApplicationSettingsHelper.isMultibatchSupportEnabled));
  const canUnEnroll = isClassroom && code === ENROLLED;
  return {
    action: canEnroll ? 'enroll' : canUnEnroll ? 'unEnroll' : null,
    isDisabled: canEnroll && batch !== undefined && isBatchClosed(batch),
    warning: getWarningText(code, enrollmentDetail?.enrolledStatusMessage ?? '', isClassroom),
  };
}
