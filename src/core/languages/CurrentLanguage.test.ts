import { afterEach, expect, test } from 'vitest';
import { CurrentLanguage, getRequiredLanguages } from './CurrentLanguage';
import { TerminologyHelper } from './TerminologyHelper';

afterEach(() => {
  CurrentLanguage.languageKey = 'en';
});

test.each([
  ['%a% of %b%', { a: 3, b: 10 }, '3 of 10'],
  ['50% off, 20% more', {}, '50% off, 20% more'],
  ['50% off %count% courses', { count: 2 }, '50% off 2 courses'],
  ['%a%%b%', { a: '%b%', b: 1 }, '%b%1'],
  ['Dear %name%', { name: null }, 'Dear '],
  ['Dear %name%', {}, 'Dear %name%'],
  [undefined, {}, ''],
])('the template %s with %o is filled in', (template, values, text) => {
  expect(CurrentLanguage.stringTemplateParser(template, values)).toBe(text);
});

test('language options come in the order of the requested keys', () => {
  expect(getRequiredLanguages(['ar', 'xx', 'ar']).map(({ key }) => key)).toEqual(['ar', 'ar']);
});

test('a language whose texts have not loaded yet shows English', () => {
  CurrentLanguage.languageKey = 'fr';
  expect(CurrentLanguage.Language).toBe(CurrentLanguage.defaultLanguage);
});

const term = (itemIdentifier: string, singularForm: string, pluralForm: string) =>
  TerminologyHelper.createTerminologyObject(itemIdentifier, '', singularForm, pluralForm);

test('the organisation’s terms replace the markers in texts', () => {
  const parse = (text: string) => CurrentLanguage.stringTemplateParser(text);
  expect(parse('{term_survey_2}')).toBe('term_survey');

  const info = { en: [term('term_module', 'Course', 'Courses'), term('term_program', 'Track', 'Tracks')] };
  CurrentLanguage.languageKey = 'ar';
  TerminologyHelper.init(info);
  expect(parse('{term_module_1}, {term_module_2}, {term_module_x}, {term_module_10}')).toBe(
    'Course, Courses, Courses, {term_module_10}',
  );
  expect(
    parse('{term_survey_2} {term_planet_1} {term_conditional_program_1} {term_conditional_skill_2}'),
  ).toBe('Surveys term_planet Track Skills');
  expect(JSON.parse(TerminologyHelper.retrieveUserTerminologyInfoString() ?? '')).toEqual(info);

  CurrentLanguage.languageKey = 'en';
  TerminologyHelper.init(info);
  expect(JSON.parse(TerminologyHelper.retrieveUserTerminologyInfoString() ?? '').en).toHaveLength(4);
  expect(info.en).toHaveLength(2);

  TerminologyHelper.init({});
  expect(parse('{term_learner_2}')).toBe('Learners');
});
