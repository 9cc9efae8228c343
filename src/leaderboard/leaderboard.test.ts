import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { deselectAll } from '../ui/filters/filterSelection';
import { readTabRule } from './contests/LeaderboardAndContestContainerView';
import {
  getDateRange,
  getFilterCategories,
  getFilterCountFromFilterCategories,
  getSelectedUDFsFilter,
  isPeriodIgnored,
  resetFilters,
  selectPeriod,
} from './filters';
import { getPeriodText, leaderBoardDateFilterOptions } from './periods';
import { LeaderBoardHelper } from './points/LeaderBoardHelper';
import { splitRanking } from './useLeaderboard';

vi.mock('./LeaderboardTabItem', () => ({ LeaderboardTabItem: () => null }));

beforeEach(() => signInWith({}));
afterEach(() => void vi.useRealTimers());

describe('periods', () => {
  const valuesOn = (date: string) => {
    vi.useFakeTimers({ now: new Date(date) });
    return leaderBoardDateFilterOptions().map(({ value }) =>
      [value.fromYear, value.fromMonth, value.toYear, value.toMonth].join(' '),
    );
  };

  it.each([
    [
      '2024-05-15T12:00:00',
      ['2024 5 2024 5', '2024 4 2024 6', '2024 1 2024 6', '2024 1 2024 12'],
      ['2024 4 2024 4', '2024 1 2024 3', '2023 7 2023 12', '2023 1 2023 12'],
    ],
    [
      '2025-01-31T12:00:00',
      ['2025 1 2025 1', '2025 1 2025 3', '2025 1 2025 6', '2025 1 2025 12'],
      ['2024 12 2024 12', '2024 10 2024 12', '2024 7 2024 12', '2024 1 2024 12'],
    ],
  ])('have the right months on %s', (date, running, previous) => {
    expect(valuesOn(date).slice(1, 9)).toEqual([...running, ...previous]);
  });

  it('are called by their months', () => {
    vi.useFakeTimers({ now: new Date('2024-05-15T12:00:00') });
    const periods = leaderBoardDateFilterOptions(true);
    expect(getPeriodText(periods[3])).toBe('This half-year (01 Jan - Today)');
    expect(getPeriodText(periods[7])).toBe('Previous half-year (Jul 23 - Dec 23)');
    const value = { fromYear: 2023, fromMonth: 2, toYear: 2024, toMonth: 1 };
    expect(getPeriodText({ ...periods[9], value })).toBe('Custom range (Feb 2023 - Jan 2024)');
  });
});

describe('filters', () => {
  const listItems = [12, 15].map((listItemId) => ({ listItemId, listItemValue: `Value ${listItemId}` }));
  const field = (fieldId: number) => ({
    fieldId,
    fieldName: `Home Region ${fieldId}`,
    fieldType: 'List',
    allowedValues: listItems,
  });
  const categories = getFilterCategories(
    [field(1), field(2), field(3)],
    [
      { fieldId: 2, displayed: true },
      { fieldId: 1, defaultToUserValue: true },
    ],
    [{ skillId: 7, name: 'Wind' }],
    { metaInformation: { home_Region_1: '15' } },
  );
  const choose = (index: number) =>
    categories.map((category, at) =>
      at === index
        ? { ...category, options: category.options.map((option) => ({ ...option, isSelected: true })) }
        : category,
    );

  it('know when a new period changes nothing, as points by skill have none', () => {
    const bySkill = choose(0);
    expect(isPeriodIgnored(categories, selectPeriod(categories, 4))).toBe(false);
    expect(isPeriodIgnored(categories, bySkill)).toBe(false);
    expect(isPeriodIgnored(bySkill, selectPeriod(bySkill, 4))).toBe(true);
  });

  it('keep a hidden field at the user’s own value, without counting it, also after a reset', () => {
    const hidden = { fieldId: 1, fieldValue: '15', isHidden: true };
    expect(categories.slice(2).map(({ fieldId, isHidden }) => [fieldId, isHidden])).toEqual([
      [1, true],
      [2, false],
    ]);
    expect(getSelectedUDFsFilter(categories)).toEqual([hidden]);
    expect(getFilterCountFromFilterCategories(categories)).toBe(1);

    const chosen = selectPeriod(choose(3), 8);
    expect(getSelectedUDFsFilter(chosen)).toEqual([
      hidden,
      { fieldId: 2, fieldValue: '12, 15', isHidden: false },
    ]);
    const reset = resetFilters(chosen, deselectAll(chosen));
    expect(getSelectedUDFsFilter(reset)).toEqual([hidden]);
    expect(getDateRange(reset)?.id).toBe(8);
  });

  it('have no period while skills are chosen', () => {
    expect(getDateRange(categories)?.id).toBe(2);
    expect(getDateRange(choose(0))).toBeUndefined();
  });
});

it.each([
  [[], [], []],
  [['a'], ['a'], []],
  [['a', 'b'], ['b', 'a'], []],
  [['a', 'b', 'c', 'd'], ['b', 'a', 'c'], ['d']],
])('of %j, these stand on the podium: %j', (users, topUsers, others) => {
  expect(splitRanking(users as any[])).toEqual({ topUsers, others });
});

it('lets those redeem points who meet every rule', () => {
  const rules = [
    { fieldId: 4, fieldValue: ['1', '2'] },
    { fieldId: 9, fieldValue: ['5'] },
  ];
  const canRedeem = (...organizationalMetaDataFields: object[]) => {
    signInWith({}, { organizationalMetaDataFields });
    return LeaderBoardHelper.checkLeaderBoardUdfFieldsAvailableInUserUdf(rules);
  };
  expect(canRedeem()).toBe(false);
  expect(canRedeem({ fieldId: 4, fieldValue: '2' })).toBe(false);
  expect(canRedeem({ fieldId: 4, fieldValue: '2' }, { fieldId: 9, fieldValue: '5' })).toBe(true);
});

it.each([
  [false, true, 'badges', true, false],
  [true, false, 'Badges', true, true],
  [true, false, '', true, false],
  [true, true, '', false, true],
])(
  'with contests %s, leaderboard off %s and "%s" first, the tab has a ranking: %s, and opens contests: %s',
  (isContestEnabled, toDisableLeaderboardView, first, ...rule) => {
    signInWith({
      [ApplicationSettingId.CLIENT_ENTITLEMENTS]: {
        appEntitlements: { isContestEnabled, defaultViewForLeaderboard: first },
      },
      [ApplicationSettingId.LEADERBOARD_CONFIGURATION]: { toDisableLeaderboardView },
    });
    expect(readTabRule()).toEqual({ hasLeaderboard: rule[0], opensContests: rule[1] });
  },
);
