import { expect, it } from 'vitest';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { buildArtefactQueryParams } from './buildArtefactQueryParams';

const category = (key: string, ...options: [id: unknown, value: unknown, isSelected?: boolean][]) =>
  ({
    key,
    options: options.map(([id, value, isSelected = true]) => ({ id, value, isSelected })),
  }) as FilterCategory;

it('turns the chosen filters into the query', () => {
  const chosen = [
    category('completedStatus', [8, 1], [9, 2]),
    category('skills', ['s1', 'x'], ['s2', 'y'], ['s3', 'z', false]),
    category('providers', [null, 'Two Words'], [5, 'Five']),
    category('types', ['article', 'x', false]),
  ];
  const { timezoneOffsetInMins: _, ...params } = buildArtefactQueryParams(7, 25, chosen);
  expect(params).toEqual({
    offset: 25,
    fetchCount: 25,
    isLearnerLevelReport: true,
    userId: 7,
    completedStatus: '1,2',
    skills: '["s1","s2"]',
    artifactProvider: 'Two Words,5',
  });
});
