import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { getFilterOptions } from './NLPSearchFilterTypes';
import { getArtifactFilterCategories } from './searchFacets';

const facet = (count?: number) => [
  { fieldName: 'SKILL_ID', options: [{ label: null as any, value: null, count }] },
];

it('offers records without a value as "None"', () => {
  signInWith({});
  expect(getFilterOptions(facet(6))[0].options[0].label).toBe('None (6)');
  expect(getArtifactFilterCategories(facet(6))[0].options[0].label).toBe('None (6)');
  expect(getArtifactFilterCategories(facet())[0].options[0].label).toBe('None');
});
