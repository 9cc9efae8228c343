import { type Account, accounts, Context } from './data/accounts.ts';
import { modules } from './data/catalogue.ts';
import type { ClassroomBatch } from './data/classroom.ts';
import type { Module } from './data/module.ts';
import { dayAt, isOver, learnerOf, modulesOf, percentageOf } from './learning.ts';
import { notAllowed, notFound } from './router.ts';
import { seeded } from './seeded.ts';

/** Codes for classroom batches, as the app numbers them. */
export const BatchState = { PUBLISHED: 2, COMPLETED: 3 } as const;
export const Mode = { CONFIRMED: 1, WAITING: 2 } as const;
export const Attendance = { PRESENT: 0, ABSENT: 1, UNMARKED: 2 } as const;

const HOUR = 3_600_000;

/** What happened since the server started: who attended, as "user/batch/session", and completed batches. */
const record = seeded(() => ({ present: new Set<string>(), completed: new Set<number>() }));

export interface FoundBatch {
  module: Module;
  batch: ClassroomBatch;
}

export function findBatch(module: Module, batchId: unknown): FoundBatch {
  const batch: ClassroomBatch | undefined = module.batches?.find((one) => one.batchId === Number(batchId));
  if (!batch) throw notFound('This batch');
  return { module, batch };
}

/** The batches that this person runs as a trainer. */
export const batchesOfTrainer = ({ userName, contexts }: Account): FoundBatch[] =>
  contexts.includes(Context.SKILLMASTER)
    ? modules.flatMap((module) =>
        (module.batches ?? [])
          .filter((batch: ClassroomBatch) => batch.trainer === userName)
          .map((batch) => ({ module, batch })),
      )
    : [];

export function findOwnBatch(batchId: unknown, me: Account): FoundBatch {
  const found = batchesOfTrainer(me).find(({ batch }) => batch.batchId === Number(batchId));
  if (!found) throw notAllowed();
  return found;
}

/** A batch with a trainer is over once the trainer completes it, any other after its last day. */
export const isCompleted = (batch: ClassroomBatch) =>
  record.now.completed.has(batch.batchId) || (batch.trainer === undefined && isOver(batch));

export const completeBatch = ({ batchId }: ClassroomBatch) => record.now.completed.add(batchId);

/** The last full half hour plus `hours`, so that replies shortly after one another agree. */
function hoursFromNow(hours: number): string {
  const now = Date.now();
  return new Date(now - (now % (HOUR / 2)) + hours * HOUR).toISOString();
}

/** A batch that a trainer runs today always began half an hour ago, so that it can be tried. */
export function startOf({ startsIn, trainer }: ClassroomBatch): string {
  if (startsIn === undefined) return '';
  return startsIn === 0 && trainer ? hoursFromNow(-0.5) : dayAt(startsIn);
}

function endOf({ startsIn, days, trainer }: ClassroomBatch): string {
  if (startsIn === undefined) return '';
  if (startsIn !== 0 || !trainer) return dayAt(startsIn + days - 1, 17);
  // After its last session, but still today: some batches can be completed on their last day only.
  const lastMinute = new Date(Date.parse(dayAt(0, 24)) - 60_000).toISOString();
  return [hoursFromNow(5), lastMinute].sort()[0];
}

export function sessionsOf({ sessions = [] }: ClassroomBatch) {
  return sessions.map((session) => ({
    ...session,
    start: hoursFromNow(session.startsIn),
    end: hoursFromNow(session.startsIn + session.hours),
  }));
}

/** The accounts enrolled in this batch. The others in it, counted in `taken`, are invented. */
export const learnersIn = ({ module, batch }: FoundBatch) =>
  accounts.now.flatMap((account) => {
    const enrolment = learnerOf(account).enrolments.get(module.moduleId);
    return enrolment?.batchId === batch.batchId ? [{ account, enrolment }] : [];
  });

const keyOf = ({ userId }: Account, batchId: number, sessionId: number) =>
  `${userId}/${batchId}/${sessionId}`;

export const markPresent = (account: Account, { batchId }: ClassroomBatch, sessionId: number) =>
  record.now.present.add(keyOf(account, batchId, sessionId));

export function attendanceOf(account: Account, { module, batch }: FoundBatch, sessionId = 0): number {
  if (record.now.present.has(keyOf(account, batch.batchId, sessionId))) return Attendance.PRESENT;
  if (!isCompleted(batch)) return Attendance.UNMARKED;
  return batch.trainer === undefined && percentageOf(module, account)
    ? Attendance.PRESENT
    : Attendance.ABSENT;
}

export function participationLog(account: Account, found: FoundBatch) {
  const { batch } = found;
  const sessionParticipationLog = (batch.sessions ?? []).map(({ sessionId }) => ({
    sessionId,
    attendance: attendanceOf(account, found, sessionId),
  }));
  const isPresent = sessionParticipationLog.some(({ attendance }) => attendance === Attendance.PRESENT);
  return {
    batchId: batch.batchId,
    attendance: isPresent ? Attendance.PRESENT : attendanceOf(account, found),
    ...(sessionParticipationLog.length > 0 && { sessionParticipationLog }),
  };
}

/** How many seats and places on the waitlist are left. */
export function placesIn(found: FoundBatch) {
  const { capacity = 0, taken = 0, waitlist, waiting = 0, isAllocatedLater } = found.batch;
  const own = learnersIn(found);
  const onWaitlist = own.filter(({ enrolment }) => enrolment.isWaiting).length;
  const left = (limit: number, used: number) => (limit === 0 ? Number.POSITIVE_INFINITY : limit - used);
  return {
    seats: isAllocatedLater ? 0 : left(capacity, taken + own.length - onWaitlist),
    waiting: isAllocatedLater
      ? Number.POSITIVE_INFINITY
      : waitlist === undefined
        ? 0
        : left(waitlist, waiting + onWaitlist),
  };
}

const hasDays = (batch: ClassroomBatch) => batch.startsIn !== undefined;

/** Another batch of the learner that clashes with `wanted`: on the same days, or of the same module. */
export function findOverlap(me: Account, wanted: ClassroomBatch, leavingBatchId = 0): FoundBatch | undefined {
  const others = modulesOf(me).flatMap((module) => {
    const { batchId } = learnerOf(me).enrolments.get(module.moduleId) ?? {};
    const batch = module.batches?.find((one) => one.batchId === batchId);
    return batch && batch !== wanted && batchId !== leavingBatchId ? [{ module, batch }] : [];
  });
  return others.find(({ module, batch }) => {
    // Another batch of the same module clashes whatever its days.
    if (module.batches?.includes(wanted)) return true;
    const [from, to] = [batch.startsIn ?? 0, wanted.startsIn ?? 0];
    return hasDays(batch) && hasDays(wanted) && from < to + wanted.days && to < from + batch.days;
  });
}

/** A batch, as the record of its module contains it. */
export function batchRecord(module: Module, batch: ClassroomBatch) {
  const { batchId, name, place, capacity = 0, waitlist, closesIn, isAllocatedLater } = batch;
  return {
    batchId,
    moduleId: module.moduleId,
    batchName: name,
    batchStatus: isCompleted(batch) ? BatchState.COMPLETED : BatchState.PUBLISHED,
    batchStartDate: startOf(batch),
    batchEndDate: endOf(batch),
    attachments: (batch.attachments ?? []).map((attachmentId) => ({ attachmentId })),
    batchMetaData: JSON.stringify({
      venue: place,
      location: batch.address ?? {},
      capacity,
      allowWaitList: waitlist !== undefined,
      waitlistCapacity: waitlist ?? 0,
      allowedEnrollmentType: isAllocatedLater ? 1 : 0,
      registrationClosingDate: closesIn === undefined ? '' : dayAt(closesIn, 18),
      costperlearner: batch.cost ?? 0,
      isNominationBatch: batch.isNominationBatch ?? false,
      isPhotoProofRequired: batch.isPhotoProofRequired ?? false,
      isStrictAdherence: batch.isStrictAdherence ?? false,
    }),
  };
}
