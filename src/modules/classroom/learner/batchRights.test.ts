import { expect, it } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { Activity } from '../../../models/activity/Activity';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { batchRightsOf } from './batchRights';
import { visibleActivities } from './visibleActivities';

const [PUSH, SELF] = [1, 2];
const json = JSON.stringify;

const moduleOf = (
  { type = SELF, isPresent = false, isCompleted = false, isRestricted = false },
  more: LearnerModuleRecord = {},
) =>
  new LearnerModule({
    moduleId: 5,
    moduleType: 4,
    audienceMeta: json({ batchId: 1, enrollmentType: type }),
    participationLog: json({ batchId: 1, attendance: isPresent ? 0 : 2 }),
    batchInfo: {
      batchId: 1,
      batchStatus: isCompleted ? 3 : 2,
      batchMetaData: json({ isUnenrollRestricted: isRestricted, registrationClosingDate: '2024-05-02' }),
    },
    discoverabilityData: { isSelfEnrollmentAllowed: true },
    ...more,
  });

it.each<[string, LearnerModule, canUnEnroll: boolean, canChangeBatch: boolean]>([
  ['chose the batch', moduleOf({}), true, true],
  ['was put into it', moduleOf({ type: PUSH }), false, false],
  ['missed it', moduleOf({ type: PUSH, isCompleted: true }), false, true],
  ['was there', moduleOf({ isPresent: true }), false, false],
  ['has to stay', moduleOf({ isRestricted: true }), false, false],
  ['may not enrol', moduleOf({}, { discoverabilityData: {} }), true, false],
  [
    'came through a journey',
    moduleOf({}, { discoverabilityData: {}, isMappedUnderJourney: true }),
    true,
    true,
  ],
])(
  'decides about leaving and changing the batch for a learner who %s',
  (_, module, canUnEnroll, canChangeBatch) => {
    expect(batchRightsOf(module)).toEqual({ canUnEnroll, canChangeBatch });
  },
);

it.each([
  [false, false, [1]],
  [false, true, [1]],
  [true, false, [1, 2]],
  [true, true, [1, 2, 3]],
])(
  'opens the training material step by step (attended: %s, batch over: %s)',
  (isPresent, isCompleted, opened) => {
    signInWith({});
    const all = [1, 2, 3].map((mappingType) => new Activity({ activityId: mappingType, mappingType }));
    const shown = visibleActivities(moduleOf({ isPresent, isCompleted }), all);
    expect(shown.map(({ mappingType }) => mappingType)).toEqual(opened);
  },
);
