import { expect, test } from 'vitest';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { EvaluationCategory, EvaluationType } from '../models/evaluationKinds';
import { PeopleEvaluationHelper as helper } from './PeopleEvaluationHelper';

const { SELF, PEER } = EvaluationCategory;
const { MODULE_FEEDBACK, GENERAL_FEEDBACK, APPROVAL_APPROVER } = EvaluationType;
const FEEDBACK = EvaluationType['360_DEGREE_FEEDBACK'];

test.each([
  ['feedback on oneself', SELF, FEEDBACK, 'selfFeedback', 'selfFeedback', 'SELF_COLOR', 'ojtWithoutBg'],
  [
    'feedback of an unknown kind',
    5,
    FEEDBACK,
    'moduleSurvey',
    'standaloneSurvey',
    'STANDALONE_SURVEY_COLOR',
    'standaloneSurveyWithoutBg',
  ],
  [
    'a module’s survey',
    PEER,
    MODULE_FEEDBACK,
    'moduleSurvey',
    'moduleSurvey',
    'MODULE_SURVEY_COLOR',
    'standaloneSurveyWithoutBg',
  ],
  [
    'any other survey',
    0,
    GENERAL_FEEDBACK,
    'standaloneSurvey',
    'standaloneSurvey',
    'STANDALONE_SURVEY_COLOR',
    'standaloneSurveyWithoutBg',
  ],
] as const)('%s has its own title, icon and colour', (_, category, type, title, icon, color, glyph) => {
  const { peopleEvaluation } = CurrentLanguage.Language;
  expect(helper.getEvaluationCategoryText(category, type)).toBe(fillTerms(peopleEvaluation[title]));
  expect(helper.getEvaluationCategoryIcon(category, type)).toBe(icon);
  expect(helper.getEvaluationCategoryIconColor(category, type)).toBe(CurrentTheme.Theme[color]);
  expect(helper.getEvaluationCategoryWithoutBgIcon(category, type)).toBe(glyph);
});

test('a training that is also an approval has the title of a training and the icon of an approval', () => {
  const { ojt } = CurrentLanguage.Language;
  expect(helper.getEvaluationCategoryText(0, APPROVAL_APPROVER, true, false, 'TAKE')).toBe(
    fillTerms(ojt.ojtAttendTitle),
  );
  expect(helper.getEvaluationCategoryIcon(0, APPROVAL_APPROVER, true)).toBe('approvalApproverIcon');
  expect(helper.getButtonText(false, true, false, 'CONDUCT')).toBe(fillTerms(ojt.startOJT));
});

test('avatars beyond the last avatar colour have the app’s main colour', () => {
  const { AVATAR_COLOR_1, AVATAR_COLOR_8, PRIMARYCOLOR } = CurrentTheme.Theme;
  expect([0, 7, 8, -1].map(helper.getAvatarColor)).toEqual([
    AVATAR_COLOR_1,
    AVATAR_COLOR_8,
    PRIMARYCOLOR,
    PRIMARYCOLOR,
  ]);
});

test.each([
  ['{}', true],
  ['[]', true],
  ['null', true],
  ['5', false],
  ['"text"', false],
  ['{broken', false],
  [{ evaluationId: 5 }, false],
])('tells whether %j is the JSON text of a record: %s', (value, expected) => {
  expect(helper.isEventDataJSONOrNot(value)).toBe(expected);
});

const names = (rows: { name: string }[] | undefined) => rows?.map(({ name }) => name).join('');
const survey = (name: string, evaluationEndDate?: string, evaluationStatus = 0) => ({
  name,
  evaluationName: name,
  evaluationEndDate,
  evaluationStatus,
});

test('surveys due soonest come first, those without a due date last', () => {
  const surveys = [survey('a'), survey('b', '2026-05-02'), survey('c'), survey('d', '2026-04-01')];
  expect(names(helper.sortSurveys('dueDate', [...surveys], true))).toBe('dbac');
  expect(names(helper.sortSurveys('zToA', [...surveys], true))).toBe('dcba');
  const mixed = [...surveys, survey('e', undefined, 1)];
  helper.sortSurveyByDueDate(mixed);
  expect(names(mixed)).toBe('ebdac');
});

test('pinned skills stay on top in both sort directions', () => {
  const skills = [{ name: 'a' }, { name: 'Z' }, { name: 'b', isSkillPinned: true }];
  expect(names(helper.sortSkillListView('aToZ', [...skills]))).toBe('bZa');
  expect(names(helper.sortSkillListView('zToA', [...skills]))).toBe('baZ');
  expect(helper.sortSkillListView('dueDateAscending', skills)).toBeUndefined();
});

test('enrolments are sorted by the day of publication', () => {
  const items = [
    { name: 'a', publishDate: '2026-03-01', moduleDueDate: '2026-01-01' },
    { name: 'b', publishDate: '2026-02-01' },
  ];
  expect(names(helper.sortMySkillLearning('enrollmentDateAscending', [...items]))).toBe('ba');
  expect(names(helper.sortMySkillLearning('dueDateDescending', [...items].reverse()))).toBe('ab');
});
