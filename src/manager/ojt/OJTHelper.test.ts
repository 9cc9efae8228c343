import { beforeEach, expect, test } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import type { OJT } from '../OJTAPIHelper';
import { OJTHelper } from './OJTHelper';

beforeEach(() => signInWith({}));

const keysOf = (status: string, isGrading: boolean) =>
  OJTHelper.ojtDetailsRowBasedOnStatus({ status, passSetting: { isGrading } } as OJT)
    .map(({ key }) => key)
    .join(' ');

test.each([
  ['IN_PROGRESS', true, 'ojtTitle reportingTo assignedOn dueDate'],
  ['CONCLUDED', false, 'ojtTitle reportingTo assignedOn completedOn'],
  ['CONCLUDED', true, 'ojtTitle reportingTo assignedOn completedOn score attemptResult'],
  [
    'AWAIT_REATTEMPT',
    true,
    'ojtTitle reportingTo assignedOn completedOn reattemptOn attemptCount score attemptResult',
  ],
  ['COMPLETED', true, 'ojtTitle reportingTo assignedOn completedOn attemptCount score attemptResult dueDate'],
  ['COMPLETED', false, 'ojtTitle reportingTo assignedOn completedOn attemptCount dueDate'],
  ['SHOW_ALL', true, ''],
])('a training that is %s (graded: %s) shows the details %s', (status, isGrading, keys) => {
  expect(keysOf(status, isGrading)).toBe(keys);
});

test('the tabs for conducting and for taking trainings stay while they have a history', () => {
  const counts = { current: { take: 0, conduct: 3 }, history: { take: 2, conduct: 0 } };
  expect(OJTHelper.getOJTTabItems(counts).map(({ type }) => type)).toEqual(['CONDUCT', 'TAKE']);
  const none = { take: 0, conduct: 0 };
  expect(OJTHelper.getOJTTabItems({ current: none, history: { take: 2, conduct: 0 } })).toHaveLength(1);
  expect(OJTHelper.getOJTTabItems({ current: none, history: none })).toEqual([]);
});
