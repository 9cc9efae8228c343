import { expect, it } from 'vitest';
import { getIndividualUserReportExcelRows, getReporteeExcelRows } from './analyticsExport';

const nobody = {
  userId: 1,
  user_Id: 1,
  userName: 'mila',
  userFullName: 'Mila Andersen',
  managerTypeId: 1,
  hasReportees: false,
  skillCount: 0,
  moduleCount: 0,
  participationCount: 0,
  completionCount: 0,
  assesmentCount: 0,
  passCount: 0,
  averageScore: 0,
};

it.each([
  [{}, ['0%', '0%', '0%', '0%']],
  [
    {
      moduleCount: 8,
      participationCount: 5,
      completionCount: 1,
      assesmentCount: 3,
      passCount: 2,
      averageScore: 66.5,
    },
    ['63%', '13%', '67%', '67%'],
  ],
])('exports the percentages of a reportee: %j', (figures, expected) => {
  const [row] = getReporteeExcelRows([{ ...nobody, ...figures }]);
  expect([
    row.participationPercent,
    row.completionPercent,
    row.passPercent,
    row.averageScorePercentage,
  ]).toEqual(expected);
});

const quiz = (result: string | null, userScorePercentage: number | null) => ({
  activityName: 'Quiz',
  result,
  userScorePercentage,
});

it.each([
  ['one without a result', { assessmentDetails: [quiz(null, null)] }, [1, '-', '-']],
  ['two without results', { assessmentDetails: [quiz(null, null), quiz(null, null)] }, ['-', '-', '-']],
  ['a score that is none', { assessmentDetails: [quiz('Pass', 80), quiz('Fail', -1)] }, [2, '80%']],
  [
    'figures of a report',
    { assessmentCount: 3, result: '2 Pass', assessmentScore: 71.6 },
    [3, '72%', '2 Pass'],
  ],
  ['a report without scores', { assessmentCount: 0, result: null, assessmentScore: -1 }, ['-', '-', '-']],
])('exports the assessments of a module: %s', (_, module, [count, score, result]) => {
  const [row] = getIndividualUserReportExcelRows([{ moduleName: 'Knots', ...module }]);
  expect([row.assessments, row.assessmentPercentage]).toEqual([count, score]);
  if (result) expect(row.assessmentResult).toBe(result);
});

it.each([
  [{ completionLevel: 99.6, completedOn: '2024-03-05T12:00:00' }, '100%', 'In progress'],
  [{ completionLevel: 100, completedOn: null }, '100%', 'In progress'],
  [{ completionLevel: 0 }, '0%', 'Not started'],
  [{ completionLevel: 100, completedOn: '2024-03-05T14:07:00' }, '100%', 'Mar 5th, 2024 at 02:07 PM'],
])('exports the completion of a module: %j', (module, level, completedOn) => {
  const [row] = getIndividualUserReportExcelRows([{ moduleName: 'Knots', ...module }]);
  expect([row.completionLevel, row.completedOn]).toEqual([level, completedOn]);
});
