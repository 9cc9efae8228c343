import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { JourneyModule } from './JourneyModule';
import {
  getEvaluationCategoriesStatus,
  getEvaluationCompletionStatus,
  getModuleStatus,
  isLearningItemLocked,
  orderLearningItems,
} from './journeyRules';
import {
  convertHoursToLearningHoursCompleted,
  convertMinutesToHumanizeForm,
  getJourneyStatusColor,
} from './journeyTexts';
import { EvaluationCompletionStatus, LearningItemType } from './journeyTypes';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 10, 23, 30) });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const done = { isComplete: true, completedOn: '2026-03-01', completionPercentage: 100 };
const half = { isComplete: false, completionPercentage: 50 };

it.each([
  ['a finished module', { moduleType: 1, ...done }, false, ['isCompleted']],
  ['a module under way', { moduleType: 1, ...half }, false, ['isInProgress']],
  ['a reopened module', { moduleType: 1, ...half, moduleState: 3 }, false, ['isReopened']],
  [
    'a partner’s course just opened',
    { moduleType: 3, isComplete: true, completionPercentage: 1 },
    false,
    ['isInProgress'],
  ],
  [
    'a content item in an adaptive journey',
    { moduleType: 5, ...half, cumulativeTimeSpent: 120 },
    false,
    ['isInProgress'],
  ],
  ['the same in a standard one', { moduleType: 5, ...half, cumulativeTimeSpent: 120 }, true, []],
  [
    'an on-the-job training',
    new JourneyModule({ id: 3, moduleType: 8, isCompleted: true }),
    false,
    ['isCompleted'],
  ],
])('tells how far the learner is with %s', (_, item, isStandard, flags) => {
  const status = getModuleStatus(item, isStandard) as Record<string, unknown>;
  expect(Object.keys(status).filter((key) => status[key] === true)).toEqual(flags);
});

it('says that a class was missed, and when', () => {
  const missed = {
    id: 4,
    moduleType: 4,
    batchStatus: 3,
    batchMeta: '{}',
    batchStartDate: '2026-02-02',
    batchEndDate: '2026-02-03',
  };
  expect(getModuleStatus(new JourneyModule(missed)).moduleStatus).toBe('Missed: 2 Feb to 3 Feb 2026');
  expect(getModuleStatus(new JourneyModule({ ...missed, participantBatchStatus: 0 })).moduleStatus).toBe('');
});

const { NOT_STARTED, IN_PROGRESS, COMPLETED } = EvaluationCompletionStatus;

it.each([
  [undefined, NOT_STARTED, []],
  ['{broken', NOT_STARTED, []],
  ['{}', COMPLETED, []],
  ['{"peerCount":2}', IN_PROGRESS, [false]],
  ['{"selfCount":1}', NOT_STARTED, [false]],
  ['{"selfCount":1,"selfCompletedCount":1,"peerCount":2}', IN_PROGRESS, [true, false]],
  ['{"selfCount":1,"selfCompletedCount":1,"peerCount":3,"peerCompletedCount":1}', COMPLETED, [true, false]],
])('tells how far an evaluation is from the evaluators’ counts %s', (counts, status, categories) => {
  expect(getEvaluationCompletionStatus(counts)).toBe(status);
  expect(getEvaluationCategoriesStatus(counts).map(({ isCompleted }) => isCompleted)).toEqual(categories);
});

const feedback = (userCompletion?: string) => ({
  learningItemType: LearningItemType.EVALUATION,
  userCompletion,
});
const finished = { moduleType: 1, ...done };
const begun = { moduleType: 1, ...half };

it.each([
  ['in order', { assignmentFlow: 2 }, [finished, begun, finished, begun], [false, false, true, true]],
  [
    'in order, after feedback without answers',
    { assignmentFlow: 2 },
    [feedback('{"selfCount":1}'), begun],
    [false, true],
  ],
  [
    'in order, after a survey that never ends',
    { assignmentFlow: 2 },
    [{ ...feedback('{"selfCount":1}'), evaluationType: 3, evaluationDueDate: '0001-01-01T00:00:00' }, begun],
    [false, true],
  ],
  [
    'in order, after a survey that has ended, but not after such feedback about people',
    { assignmentFlow: 2 },
    [
      { ...feedback('{"selfCount":1}'), evaluationType: 3, evaluationDueDate: '2026-03-09' },
      finished,
      { ...feedback('{"selfCount":1}'), evaluationType: 1, evaluationDueDate: '2026-03-09' },
      begun,
    ],
    [false, false, false, true],
  ],
  ['in order, after answered feedback', { assignmentFlow: 2 }, [feedback('{}'), begun], [false, false]],
  ['in any order', { assignmentFlow: 1 }, [begun, begun], [false, false]],
  ['without settings', null, [begun, begun], [false, false]],
])('locks items %s', (_, metadata, items, locked) => {
  const isLocked = (item: object, index: number) =>
    isLearningItemLocked(null, item, metadata, items, 'userCompletion' in item, index, false);
  expect(items.map(isLocked)).toEqual(locked);
});

it.each([
  ['2026-03-10', begun, false],
  ['2026-03-11', begun, true],
  ['2026-03-11', feedback(), true],
  // An evaluation that was already sent to the learner is open before its day.
  ['2026-03-11', feedback('{"selfCount":1}'), false],
  [null, begun, false],
])('locks items until their launch day: %s', (launchDate, item, isLocked) => {
  const isEvaluation = 'learningItemType' in item;
  expect(isLearningItemLocked(launchDate, item, null, [item], isEvaluation, 0, true)).toBe(isLocked);
});

it('keeps tomorrow’s item locked on a day that has lost its first hour', () => {
  vi.stubEnv('TZ', 'America/Santiago');
  vi.setSystemTime(new Date(2026, 8, 6, 10));
  expect(new Date(2026, 8, 6).getHours()).toBe(1);
  expect(isLearningItemLocked('2026-09-07', begun, null, [begun], false, 0, true)).toBe(true);
});

it('puts the items of a drip journey in the order of their launch days', () => {
  const reply = {
    journeyMetaData: '{"assignmentType":2,"assignmentFlow":3}',
    learningItems: [
      { learningItemType: 1, id: 7, launchDay: '10' },
      { learningItemType: 2, id: 'c4', launchDay: '2' },
      { learningItemType: 5, id: '9', launchDay: '2' },
      { learningItemType: 4, id: 5, launchDay: 7, mandatoryId: null },
      { learningItemType: 3, id: 7, launchDay: 1 },
      { learningItemType: 1, id: 404, launchDay: 1 },
    ],
    modules: [{ id: '7', name: 'Module' }],
    artifacts: [{ id: 'c4', title: 'Article' }],
    ojts: [{ ojtId: 9, ojtName: 'Training', id: 9 }],
    evaluations: [{ evaluationId: 5, launchDay: 7, name: 'Feedback' }],
    journeyUserMeta:
      '{"evaluationRuns":[{"launchDay":7,"evaluations":[{"evaluationId":5,"evaluationRunId":51}]}]}',
  };
  const items = orderLearningItems(reply);
  expect(items.map(({ name }) => name)).toEqual(['Article', 'Training', 'Feedback', 'Module']);
  expect(items[2].evaluationRunId).toBe(51);
  expect(reply.learningItems[0].id).toBe(7);
});

it.each([
  [0, 0],
  [61, '1 hr 1 minute'],
  [1500, '1 day 1 hr'],
  [2880, '2 days'],
  [32 * 1440, '32 days'],
  [1.5, '1 minute 30 seconds'],
  [4.1 * 60, '4 hrs 6 minutes'],
])('writes %d minutes', (minutes, text) => {
  expect(convertMinutesToHumanizeForm(minutes)).toBe(text);
});

it('shortens times, and has no colour for an unknown state', () => {
  expect(convertMinutesToHumanizeForm(1.5, false)).toBe('1 minute');
  expect([0, 0.001, 0.999, 1.1, 1.5].map(convertHoursToLearningHoursCompleted)).toEqual([
    0,
    '1m ',
    '1h ',
    '1h 6m ',
    '1h 30m ',
  ]);
  expect(getJourneyStatusColor(6)).toBeUndefined();
});
