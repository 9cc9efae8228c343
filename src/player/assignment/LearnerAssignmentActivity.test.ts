import { expect, it } from 'vitest';
import { parseBlocksToText, parseTextToBlocs } from './answerText';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';

const question = (evaluation?: object) => ({ gradeReceived: evaluation ? JSON.stringify(evaluation) : '' });
const assignment = (gradingSettings: object, ...evaluations: (object | undefined)[]) =>
  new LearnerAssignmentActivity({
    gradingSettings: JSON.stringify(gradingSettings),
    assignmentQuestions: evaluations.map(question),
  });

it.each([
  [
    'its own points',
    { grades: [{ maxPoint: '4' }, { maxPoint: 6 }] },
    [{ averageGrade: 3 }, undefined],
    3,
    10,
  ],
  ['the points of the whole', { maxPoints: 10, grades: [{ maxPoint: 4 }] }, [{ averageGrade: 7.5 }], 7.5, 10],
  ['too few points', { maxPoints: 10, grades: [{ maxPoint: 4 }] }, [undefined, undefined], 0, Number.NaN],
  ['no average', { maxPoints: 10 }, [{ grade: 7 }], Number.NaN, 10],
])('adds up the scores, with %s', (_, settings, evaluations, avgScore, totalScore) => {
  expect(assignment(settings, ...evaluations).calculateAvgActivityScore()).toEqual({ avgScore, totalScore });
});

it.each([
  ['nobody has looked at it', true, undefined, false],
  ['there is only a comment', true, { grade: null, comment: 'Good' }, false],
  ['a comment is all there will be', false, { grade: null, comment: 'Good' }, true],
  ['somebody else has graded it', true, { grade: null, additionalEvaluations: [{ grade: 4 }] }, true],
])('knows whether it is graded when %s', (_, allowGrading, evaluation, expected) => {
  expect(assignment({ allowGrading }, evaluation).checkIfGraded()).toBe(expected);
});

it('reads numbers that come as text, and null as empty', () => {
  const evaluation = { gradedByUserId: '7', grade: '4', averageGrade: '4.5', additionalEvaluations: null };
  const { gradeReceived } = question(evaluation);
  const empty = { responseObject: null, responseAttachments: null, gradeReceived: null };
  const read = new LearnerAssignmentActivity({
    assignmentId: '3',
    assignmentStatus: '4',
    remainingAttempts: '2',
    assignmentMetaData: '{"passPercentage":null}',
    gradingSettings: '{"allowGrading":true,"maxPoints":"0","grades":[null,{"maxPoint":"6"}]}',
    assignmentAttachments: null,
    assignmentQuestions: [{ ...empty, gradeReceived }, empty],
  });
  expect(LearnerAssignmentActivity.isHandedIn(read.participantStatus)).toBe(true);
  expect(read.assignmentQuestions.map((one) => one.hasThisQuestionGradedByEvaluators())).toEqual([
    true,
    false,
  ]);
  expect(read.calculateAvgActivityScore().avgScore).toBe(4.5);
  expect(read.grades.map(({ maxPoint }) => maxPoint)).toEqual(['', '6']);
  expect(read.passPercentage).toBeNaN();
});

it.each(['a\n\nb', ' ', ''])('keeps the text %j as blocks', (text) => {
  expect(parseBlocksToText(parseTextToBlocs(text))).toBe(text);
});
