import { expect, it } from 'vitest';
import { LearnerActivity } from './LearnerActivity';

it('counts as in progress only if the server sends exactly true, and gets a date when completed', () => {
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
