import { expect, it } from 'vitest';
import { LearnerActivity } from './LearnerActivity';

it('takes only a plain yes for progress, and dates its completion', () => {
  const record = { activityId: 3, isInProgress: 1, isCompleted: 'true', completionDate: '' } as object;
  const activity = new LearnerActivity(record);
  expect(activity).toMatchObject({
    activityId: 3,
    isInProgress: false,
    isCompleted: false,
    completionDate: null,
  });
  activity.setCompleted();
  expect(activity.isCompleted).toBe(true);
  expect(Number.isNaN(Date.parse(activity.completionDate ?? ''))).toBe(false);
});
