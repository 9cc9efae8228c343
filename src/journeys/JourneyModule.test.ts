import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { JourneyModule } from './JourneyModule';

const { CLASSROOM, SELFPACED } = JourneyModule.ModuleTypes;
const classroom = {
  moduleType: CLASSROOM,
  batchMeta: '{"isNominationBatch":false}',
  batchStartDate: '2026-03-02T09:00:00',
  batchEndDate: '2026-04-01T17:00:00',
};
const course = { moduleType: SELFPACED, enrolledOn: null, estimatedTime: 90, dueDate: '2026-03-02T09:00:00' };
const begun = { isComplete: false, completionPercentage: 40 };
const done = { isComplete: true, completionPercentage: 100 };

it.each([
  ['a batch to come', { ...classroom, batchStatus: 2 }, 'Scheduled: 2 Mar to 1 Apr,2026'],
  ['a batch that was missed', { ...classroom, batchStatus: 3 }, 'Missed: 2 Mar to 1 Apr,2026'],
  [
    'a batch that was attended',
    { ...classroom, batchStatus: 3, participantBatchStatus: 0 },
    'Attended: 2 Mar to 1 Apr,2026',
  ],
  ['a course that is due', { ...course, ...begun }, 'Due on 2 Mar, 2026'],
  ['a course without a due date', { ...course, ...begun, dueDate: null }, 'Takes 1 hr 30 mins'],
  ['a completed course', { ...course, ...done }, ''],
  ['a course in a journey that opens day by day', { ...course, ...begun }, 'Takes 1 hr 30 mins', true],
])('describes %s', (_, record, text, isDripJourney = false) => {
  signInWith({});
  expect(new JourneyModule(record).getJourneyModuleStatusText(true, isDripJourney).moduleStatus).toBe(text);
});
