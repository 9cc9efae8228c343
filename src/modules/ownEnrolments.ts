import { AppEvents } from '../core/events/AppEvents';
import { forgetOwnWrites, noteOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { LearnerModule } from '../models/module/LearnerModule';

interface Enrolment {
  module: LearnerModule;
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  enrolledBatchId: number;
}

const { COMPLETED } = LearnerModule.EnrollmentStatus;
const placeOf = (moduleId: number) => `enrolment in module ${moduleId}`;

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
  AppEvents.fire('enrolledInModule', moduleId);
}

export const withOwnEnrolment = <Details extends Enrolment>(details: Details): Details =>
  withOwnWrites(placeOf(details.module.moduleId), details);
