import { type Moment, passedSince, thisMoment } from '../core/dates/measuredTime';
import { AppEvents } from '../core/events/AppEvents';
import { forgetOwnWrites, LAG, noteOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { LearnerModule } from '../models/module/LearnerModule';

interface Enrolment {
  module: LearnerModule;
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  enrolledBatchId: number;
}

const { COMPLETED, NOT_ENROLLED } = LearnerModule.EnrollmentStatus;
const placeOf = (moduleId: number) => `enrolment in module ${moduleId}`;
/** A partner's module opens by another id than that of its enrolment, so this is kept for all together. */
const LAST = 'last enrolment';

/**
 * Remembers that the learner is in the module. The server may still say otherwise for some seconds: the module's
 * page would then offer to enrol, and to pay, once more.
 */
export function noteEnrolment(moduleId: number, batchId: number) {
  // The newest batch counts.
  forgetOwnWrites(placeOf(moduleId));
  noteOwnWrite<Enrolment>(placeOf(moduleId), (held) => {
    if (held.enrollStatus === COMPLETED) return held;
    held.module.isEnrolledAlready = true;
    return { ...held, enrollStatus: COMPLETED, enrolledBatchId: batchId };
  });
}

/** Tells everything that shows the module that the learner is in it now. */
export function tellEnrolled(moduleId: number, batchId = 0) {
  noteEnrolment(moduleId, batchId);
  const now = thisMoment();
  noteOwnWrite<Moment | null>(LAST, () => now);
  AppEvents.fire('enrolledInModule', moduleId);
}

/** Whether the learner has joined a module so recently that the server may still refuse to open it. */
export function hasJustEnrolled(): boolean {
  const last = withOwnWrites<Moment | null>(LAST, null);
  return last !== null && passedSince(last) < LAG;
}

/** Remembers that the learner has left the module: its page would go on offering to open it. */
export function noteLeft(moduleId: number) {
  forgetOwnWrites(placeOf(moduleId));
  noteOwnWrite<Enrolment>(placeOf(moduleId), (held) => {
    if (held.enrollStatus !== COMPLETED) return held;
    held.module.isEnrolledAlready = false;
    return { ...held, enrollStatus: NOT_ENROLLED, enrolledBatchId: 0 };
  });
}

export const withOwnEnrolment = <Details extends Enrolment>(details: Details): Details =>
  withOwnWrites(placeOf(details.module.moduleId), details);
