import { expect, it } from 'vitest';
import { type TermItem, TerminologyHelper } from './TerminologyHelper';

const term = (itemIdentifier: string, singularForm: string, pluralForm: string): TermItem => ({
  itemIdentifier,
  itemName: '',
  singularForm,
  pluralForm,
});

it('has a word for each term that an organisation leaves out, and never one of the organisation before', () => {
  const text = 'Your {term_ojt_1} and {term_module_2}';
  TerminologyHelper.init({ en: [term('term_module', 'Unit', 'Units')] });
  expect(TerminologyHelper.getTerminology(text)).toBe('Your On-the-Job Training and Units');
  const unnamed = term('term_skill_short', null as any, null as any);
  TerminologyHelper.init({ en: [term('term_ojt', 'Practice', 'Practice'), unnamed] });
  expect(TerminologyHelper.getTerminology(text)).toBe('Your Practice and Modules');
  const skills = '{term_skill_short_1}, {term_conditional_skill_2}';
  expect(TerminologyHelper.getTerminology(skills)).toBe('Skill, Skills');
});
