import { expect, test } from 'vitest';
import { AssessmentFeedbackHelper as helper } from './AssessmentFeedbackHelper';

test('the score sheet offers an evaluation for each answer without a score', () => {
  const question = (questionId: number, score?: number) => ({ questionId, questionName: 'Why?', score });
  const [open, done, empty] = helper.getAssessmentScoresheetTableData([
    { userId: 1, userName: 'Kofi', questions: [question(4, 8), question(5, 0)] },
    { userId: 2, userName: 'Wei', questions: [question(4, 3)] },
    { userId: 3, userName: 'Ana', questions: [] },
  ]);
  expect(open.rows).toMatchObject([
    { label: '01. Why?', value: 8, buttonName: false, questionId: 4 },
    { label: '02. Why?', value: '-', buttonName: 'Evaluate', questionId: 5 },
  ]);
  expect([open, done, empty].map((one) => one.shouldHideFooterButton)).toEqual([false, true, true]);
});

test('leaves out the names that the server sends as null', () => {
  const nameless = { userName: null, questions: [{ questionId: 4, questionName: null }] };
  const [sheet] = helper.getAssessmentScoresheetTableData([{ userId: 1, ...nameless } as any]);
  expect([sheet.title, sheet.rows[0].label]).toEqual(['', '01.']);
});

test.each([
  ['2026-03-05T10:00:00', 'Mar 05, 2026'],
  [undefined, '-'],
  ['soon', '-'],
])('shows the date %s as %s', (enrolledOn, value) => {
  const user = { userId: 1, userName: 'Kofi', completionStatus: 2, reattemptCount: 0, enrolledOn };
  expect(helper.getAssessmentUserTableData([user])[0].rows[0]).toMatchObject({ key: 'enrolledOn', value });
});
