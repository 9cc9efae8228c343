import { type Moment, passedSince, thisMoment } from '../core/dates/measuredTime';
import { AppEvents } from '../core/events/AppEvents';
import { forgetOwnWrites, LAG, rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { LearnerModule } from '../models/module/LearnerModule';

interface Enrolment {
  module: LearnerModule;
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  enrolledBatchId: number;
}

const { COMPLETED } = LearnerModule.EnrollmentStatus;
const placeOf = (moduleId: number) => `enrolment in module ${moduleId}`;
/** A partner's module has one id to enrol in it and another to open it, so all modules share this place. */
const LAST = 'last enrolment';

/**
 * Remembers that the learner is in the module. The server may still say otherwise for some seconds: the
 * module's page would then offer to enrol, and to pay, again.
 */
export function rememberEnrolment(moduleId: number, batchId: number) {
  // The newest batch counts.
  forgetOwnWrites(placeOf(moduleId));
  rememberOwnWrite<Enrolment>(placeOf(moduleId), (held) => {
    if (held.enrollStatus === COMPLETED) return held;
    held.module.isEnrolledAlready = true;
    return { ...held, enrollStatus: COMPLETED, enrolledBatchId: batchId };
  });
}

/** Remembers that the learner has joined a module just now. */
export function rememberLastEnrolment() {
  const now = thisMoment();
  rememberOwnWrite<Moment | null>(LAST, () => now);
}

/** Notifies everything that shows the module that the learner is in it now. */
export function notifyEnrolled(moduleId: number, batchId = 0) {
  rememberEnrolment(moduleId, batchId);
  rememberLastEnrolment();
  AppEvents.fire('enrolledInModule', moduleId);
}

/** Whether the learner has joined a module so recently that the server may still refuse to open it. */
export function hasJustEnrolled(): boolean {
  const last = withOwnWrites<Moment | null>(LAST, null);
  return last !== null && passedSince(last) < LAG;
}

export const withOwnEnrolment = <Details extends Enrolment>(details: Details): Details =>
  withOwnWrites(placeOf(details.module.moduleId), details);
