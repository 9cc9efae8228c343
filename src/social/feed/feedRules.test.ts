import { beforeEach, expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { BuzzFilterHelper as helper } from './BuzzFilterHelper';
import { canCreatePost, type FeedHost } from './feedCreation';
import { filterByTag, filterOf, markTag, noFilter } from './feedFilters';

const { SPECIFIC_CONTEXT: SKILL, SPECIFIC_TEAM: TEAM, SPECIFIC_MODULE: MODULE } = ShareTypes;

const available = {
  skills: [
    { skillId: 11, skillName: 'Climbing' },
    { skillId: 12, skillName: 'First aid' },
  ],
  teams: [{ teamId: 1, teamName: 'North' }],
  dateFilters: [{ filterValueId: 2 }, { filterValueId: 5 }],
  relevanceFilters: [{ filterValueId: 1 }, { filterValueId: 3 }],
};

beforeEach(() => signInWith({}));

const choose = (...chosen: string[]) =>
  helper.getFilterCategories(available).map((category) => ({
    ...category,
    options: category.options.map((option) => ({ ...option, isSelected: chosen.includes(option.label) })),
  }));

it.each([
  [
    ['Climbing', 'First aid', 'North'],
    { contextIds: [11, 12], shareType: SKILL, filterName: 'Climbing,First aid', filterCount: 2 },
  ],
  [['North'], { contextIds: [1], shareType: TEAM, filterCount: 1 }],
  [['Today', 'Last 30 days'], { contextIds: [], shareType: MODULE, dateFilterType: 5, filterName: '' }],
  [
    ['Posted by me', 'Commented on by me'],
    { shareType: MODULE, relevanceFilters: [1, 3], dateFilterType: 0 },
  ],
  [[], noFilter(MODULE)],
])('requests the chosen filters in a module’s feed: %s', (chosen, expected) => {
  expect(filterOf(choose(...chosen), MODULE)).toMatchObject(expected);
});

it('a tap on a post’s tag filters by its team, and keeps the date filter', () => {
  const post = new BuzzPostItem({ buzzPostShareType: TEAM, buzzPostContextId: 1, contextName: 'North' });
  const before = filterOf(choose('Today'), 0);
  expect(filterByTag(before, post)).toMatchObject({ contextIds: [1], shareType: TEAM, dateFilterType: 2 });
  const marked = markTag(choose('Today'), post);
  expect(filterOf(marked, 0).filterName).toBe('North');
});

it.each([
  [7, 'desc', 7],
  [7, 'asc', 6],
  [5, undefined, 4],
  [1, 'asc', 1],
  [4, 'desc', undefined],
] as const)('sort %s %s is number %s', (key, order, number) => {
  expect(helper.getSelectedSortOption(key, order)).toBe(number);
});

const rights = { canAddBuzz: true, canRespondToBuzz: true, postAt: 5 };
const meta = JSON.stringify({ creation: { allowedShareOptions: [3] } });

it.each<[string, FeedHost, number, string, boolean, boolean]>([
  ['in the feed of all', {}, 1, '{}', true, true],
  ['without the right', {}, 1, '{}', false, false],
  ['where the host allows it', { canAddBuzz: true }, 1, '{}', false, true],
  ['among ideas', {}, 2, '{}', true, false],
  ['in a skill, when they write for everybody', { isInsideSkill: true }, 1, '{}', true, false],
  ['in a skill, when posts are for skills', { isInsideSkill: true }, 1, meta, true, true],
  ['in a team, when posts are for skills', { isInsideTeam: true, canAddBuzz: true }, 1, meta, true, false],
])('people may write %s', (_, host, buzzType, typeMeta, canAddBuzz, expected) => {
  expect(canCreatePost(host, buzzType, typeMeta, { ...rights, canAddBuzz })).toBe(expected);
});
