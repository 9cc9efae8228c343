import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { windowSize } from '../../core/device/windowSize';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import {
  applyStoredFilters,
  getContentCount,
  getPreAppliedFilterData,
  modifyFacetFieldname,
  storeSelectedFilters,
} from './LearningContentHelper';
import { navigateToContentDetail } from './navigateToContentDetail';
import type { LearningContentFacet } from './requests';

const server = fakeServer();

// The width decides how long labels may be: here, 42 letters.
beforeEach(() => void vi.spyOn(windowSize, 'width', 'get').mockReturnValue(1024));

const long = 'Working safely at height on turbines and in harbours';
const skills = (...options: [value: string, label: string, count?: number][]): LearningContentFacet => ({
  fieldName: 'skill_ids',
  options: options.map(([value, label, count]) => ({ value, label, count })),
});
const labels = (facets: { options: { label: string; isSelected?: boolean }[] }[]) =>
  facets.flatMap(({ options }) => options.map(({ label, isSelected }) => [label, Boolean(isSelected)]));

it('adds counts to the labels, and shortens long labels but not the counts', () => {
  const facet = skills(
    ['1', long, 5],
    ['2', long],
    ['3', long, 0],
    ['4', 'Trends (2024)', 3],
    ['5', 'First aid', 7],
  );
  expect(labels(applyStoredFilters([facet], [])).map(([label]) => label)).toEqual([
    'Working safely at height on turbines and i.. (5)',
    long,
    long,
    'Trends (2024)',
    'First aid (7)',
  ]);
});

it('keeps the selected option in the next reply, even if its count changes or another has the same shortened label', () => {
  const facet = skills(['1', `${long} A`, 5], ['2', `${long} B`, 5]);
  const categories = modifyFacetFieldname(applyStoredFilters([facet], []));
  categories[0].options[0].isSelected = true;
  const stored = storeSelectedFilters(categories);
  const next = applyStoredFilters([skills(['2', `${long} B`, 9], ['1', `${long} A`, 2])], stored);
  expect(labels(next).map(([, isSelected]) => isSelected)).toEqual([false, true]);
  // Filters passed in by a screen may have only labels, no values.
  const byLabel = applyStoredFilters(
    [skills(['5', 'First aid', 7])],
    [{ fieldName: 'skill_ids', label: 'First aid (2)' }],
  );
  expect(labels(byLabel)).toEqual([['First aid (7)', true]]);
});

it('gives each facet a title in the filter panel, and leaves out the type, which has buttons of its own', () => {
  const type = {
    fieldName: 'type',
    label: 'Art',
    options: [{ value: 'module', label: 'Modules', count: 12 }],
  };
  const unknown = { fieldName: 'mood.keyword', label: 'Mood', options: [] };
  const sheet = modifyFacetFieldname([type, { ...skills(), fieldName: 'published_on', label: 'x' }, unknown]);
  expect(sheet.map(({ fieldName, label }) => [fieldName, label])).toEqual([
    ['Published on', 'published_on'],
    ['Mood', 'mood.keyword'],
  ]);
  expect([getContentCount([type]), getContentCount([])]).toEqual([
    { moduleCount: 12, artifactCount: 0 },
    { moduleCount: 0, artifactCount: 0 },
  ]);
});

it.each([
  [true, [['Sea', true]]],
  [
    false,
    [
      ['Sea', true],
      ['air', false],
      ['Ice', false],
    ],
  ],
])('selects the filters that the search was opened with (fixed: %s)', (isFixed, expected) => {
  const opened = [{ fieldName: 'skill_ids', options: [{ value: 's', isSelected: true }] }];
  const facet = skills(['i', 'Ice'], ['s', 'Sea'], ['a', 'air']);
  const [shown] = getPreAppliedFilterData(opened, [facet], isFixed);
  expect(labels([shown])).toEqual(expected);
  expect(shown.options[0]).toMatchObject({ isDisabled: isFixed });
});

it('opens only the module that was pressed last, and shows an error if that fails', async () => {
  const navigation = fakeNavigation({ navigate: vi.fn(), isFocused: () => true });
  const answerFirst = server.hold('SkillMaster/1');
  server.answer('SkillMaster/2', { moduleId: 2, name: 'Knots' });
  const first = navigateToContentDetail({ id: 1, type: 'module' }, navigation);
  await navigateToContentDetail({ id: 2, type: 'module' }, navigation);
  await answerFirst({ moduleId: 1 });
  await first;
  expect(navigation.navigate.mock.calls.map(([, params]) => params.moduleData.name)).toEqual(['Knots']);

  await navigateToContentDetail({ id: 3, type: 'module' }, navigation);
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});
