import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { LearnerModule } from '../models/module/LearnerModule';
import { notifyLeftBatch } from './classroom/notifyLeftBatch';
import { notifyEnrolled, withOwnEnrolment } from './ownEnrolments';

const { NOT_ENROLLED, COMPLETED } = LearnerModule.EnrollmentStatus;

it('keeps a new enrolment that the server doesn’t show yet, until the learner leaves', () => {
  signInWith({});
  const load = () => {
    const module = new LearnerModule({ moduleId: 5 });
    const shown = withOwnEnrolment({ module, enrollStatus: NOT_ENROLLED, enrolledBatchId: 0 });
    return [shown.enrollStatus, shown.enrolledBatchId, module.isEnrolledAlready];
  };
  notifyEnrolled(5, 51);
  expect(load()).toEqual([COMPLETED, 51, true]);
  notifyEnrolled(5, 52);
  expect(load()).toEqual([COMPLETED, 52, true]);
  notifyLeftBatch({ moduleId: 5, batchId: 52, isOut: true });
  expect(load()).toEqual([NOT_ENROLLED, 0, false]);
});
