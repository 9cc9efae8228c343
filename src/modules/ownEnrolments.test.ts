import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { LearnerModule } from '../models/module/LearnerModule';
import { tellLeftBatch } from './classroom/tellLeftBatch';
import { noteLeft, tellEnrolled, withOwnEnrolment } from './ownEnrolments';

const { NOT_ENROLLED, COMPLETED } = LearnerModule.EnrollmentStatus;

it('keeps a new enrolment that the server doesn’t show yet, until the learner leaves, and that they have left', () => {
  signInWith({});
  const load = (enrollStatus: number = NOT_ENROLLED, enrolledBatchId = 0) => {
    const module = new LearnerModule({ moduleId: 5, isEnrolledAlready: enrollStatus === COMPLETED });
    const shown = withOwnEnrolment({ module, enrollStatus, enrolledBatchId });
    return [shown.enrollStatus, shown.enrolledBatchId, module.isEnrolledAlready];
  };
  tellEnrolled(5, 51);
  expect(load()).toEqual([COMPLETED, 51, true]);
  tellEnrolled(5, 52);
  expect(load()).toEqual([COMPLETED, 52, true]);
  tellLeftBatch({ moduleId: 5, batchId: 52, isOut: true });
  expect(load()).toEqual([NOT_ENROLLED, 0, false]);
  noteLeft(5);
  expect(load(COMPLETED, 52)).toEqual([NOT_ENROLLED, 0, false]);
  tellEnrolled(5, 51);
  expect(load()).toEqual([COMPLETED, 51, true]);
});
