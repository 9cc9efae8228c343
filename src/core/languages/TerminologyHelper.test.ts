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
  TerminologyHelper.init({ en: [term('term_ojt', 'Practice', 'Practice')] });
  expect(TerminologyHelper.getTerminology(text)).toBe('Your Practice and Modules');
});
