import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { Activity, type ActivityRecord } from '../../models/activity/Activity';
import { LearnerModule } from '../../models/module/LearnerModule';
import {
  canOpenClassroomActivity,
  getSectionData,
  listActivities,
  progressOfActivity,
} from './moduleActivities';

beforeEach(() => signInWith({}));

const { PRE_MODULE, TRAINING_MATERIAL, POST_MODULE } = Activity.ActivityMappingTypes;
const { COMPLETED, NOT_ENROLLED } = LearnerModule.EnrollmentStatus;

const inLanguage = (
  activityId: number,
  groupId: number,
  contentLanguage: string,
  more: ActivityRecord = {},
) => ({
  activityId,
  isValid: true,
  isCompleted: false,
  mappingMetadata: JSON.stringify({ groupId, contentLanguage }),
  ...more,
});

it('keeps the languages of each activity when another activity is left out', () => {
  const { listed, languages } = listActivities(
    [
      inLanguage(1, 1, 'en', { isValid: false }),
      inLanguage(2, 2, 'en'),
      inLanguage(3, 2, 'fr', { isCompleted: true, completionDate: '2024-03-05' }),
      inLanguage(4, 3, 'ar'),
    ],
    ({ isValid }) => isValid === true,
  );
  expect(listed.map(({ variants }) => variants.map(({ activityId }) => activityId))).toEqual([[2, 3], [4]]);
  expect(languages).toEqual(['en', 'fr', 'ar']);
  // In a classroom module, the completed French version counts, whatever language the row shows.
  expect(progressOfActivity(listed[0], true)).toMatchObject({
    isCompleted: true,
    completionDate: '2024-03-05',
  });
  expect(progressOfActivity(listed[0], false).isCompleted).toBe(false);
});

it('lists the activities before a training first', () => {
  const { listed } = listActivities([
    inLanguage(1, 1, 'en', { mappingType: POST_MODULE }),
    inLanguage(2, 2, 'en', { mappingType: 0 }),
    inLanguage(3, 3, 'en', { mappingType: PRE_MODULE }),
    inLanguage(4, 4, 'en', { mappingType: POST_MODULE }),
  ]);
  const ids = getSectionData(listed).map(({ data }) => data.map(({ activity }) => activity.activityId));
  expect(ids).toEqual([[3], [1, 4], [2]]);
});

const attended = JSON.stringify({ batchId: 51, attendance: 0 });
const nomination = { batchMetaData: '{"isNominationBatch":true}' };

it.each<
  [
    string,
    number,
    boolean,
    { batch?: object | null; participationLog?: string; enrollStatus?: number; isInWaitlist?: boolean },
  ]
>([
  ['before the training', PRE_MODULE, true, {}],
  ['before the training, not enrolled', PRE_MODULE, false, { enrollStatus: NOT_ENROLLED }],
  ['before the training, nominated', PRE_MODULE, false, { batch: nomination }],
  ['before the training, on the waitlist', PRE_MODULE, false, { isInWaitlist: true }],
  ['before the training, without a batch', PRE_MODULE, false, { batch: null }],
  ['in the training, absent', TRAINING_MATERIAL, false, {}],
  ['in the training, attended', TRAINING_MATERIAL, true, { participationLog: attended }],
  ['after the training, still running', POST_MODULE, false, { participationLog: attended }],
  ['after the training, over', POST_MODULE, true, { participationLog: attended, batch: { batchStatus: 3 } }],
  ['of no kind', 0, false, { participationLog: attended, batch: { batchStatus: 3 } }],
])(
  'an activity %s opens: %s, %s',
  (_, mappingType, isOpen, { batch = {}, participationLog, enrollStatus, isInWaitlist }) => {
    const module = new LearnerModule({
      moduleId: 5,
      moduleType: 4,
      participationLog,
      isInWaitlist,
      batchInfo: batch && { batchId: 51, ...batch },
    });
    const activity = new Activity({ activityId: 1, mappingType });
    expect(canOpenClassroomActivity(activity, module, enrollStatus ?? COMPLETED)).toBe(isOpen);
  },
);
