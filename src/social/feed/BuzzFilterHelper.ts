import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecords } from '../../core/lib/readValues';
import { RelevanceFilters, ShareTypes } from '../../models/buzz/buzzTypes';
import { DateFilterOptionTypes } from '../../ui/filters/DateFilterOptionTypes';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { SortOption } from '../../ui/filters/SortOptionsPopup';
import { BUZZ_SORT_OPTION_KEYS, SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import type { FeedFilters } from '../BuzzDataHelper';

/** The feed's filter categories by their `value`. */
export const BuzzFilterTypes = { SKILLS: 0, TEAMS: 1, DATE: 2, RELEVANCE: 3 } as const;

interface CategoryRow {
  value: number;
  fieldName: string;
  filterGroupTitle: string;
  isHidden?: boolean;
  canSkipSort?: boolean;
  /** The share type that belongs to this category's options; date and relevance have none. */
  shareType?: number;
  categoryType: keyof FeedFilters;
  /** The fields that hold an option's value and its label in the server's records. */
  filterKey: string;
  displayName: string;
  customLabelFunction?: (value: number) => string | undefined;
}

export type BuzzFilterCategory = FilterCategory & CategoryRow;

/** The sorts that have a direction. Each number stands for descending, the number before it for ascending. */
const ordered: number[] = [
  BUZZ_SORT_OPTION_KEYS.RECENTLY_UPDATED,
  BUZZ_SORT_OPTION_KEYS.RECENTLY_POSTED,
  BUZZ_SORT_OPTION_KEYS.MOST_VIEWED,
  BUZZ_SORT_OPTION_KEYS.MOST_COMMENTED,
];

/** What the feed can be filtered and sorted by. */
export const BuzzFilterHelper = {
  getDefaultFilterCategories(): BuzzFilterCategory[] {
    const { buzz, filter, team, terms } = CurrentLanguage.Language;
    const categories: CategoryRow[] = [
      {
        value: BuzzFilterTypes.SKILLS,
        categoryType: 'skills',
        fieldName: fillTerms(terms.conditionalSkillFull),
        filterGroupTitle: fillTerms(buzz.selectSkill),
        shareType: ShareTypes.SPECIFIC_CONTEXT,
        filterKey: 'skillId',
        displayName: 'skillName',
      },
      {
        value: BuzzFilterTypes.TEAMS,
        categoryType: 'teams',
        fieldName: fillTerms(team.teamsText),
        filterGroupTitle: fillTerms(team.selectTeamText),
        shareType: ShareTypes.SPECIFIC_TEAM,
        filterKey: 'teamId',
        displayName: 'teamName',
        isHidden: !AppHelper.isTeamsAvailable(),
      },
      {
        value: BuzzFilterTypes.DATE,
        categoryType: 'dateFilters',
        fieldName: filter.postedOn,
        filterGroupTitle: filter.selectPostedOn,
        filterKey: 'filterValueId',
        displayName: 'filterValueId',
        canSkipSort: true,
        customLabelFunction: (id) =>
          DateFilterOptionTypes.getDateFilterOptionLabel(id, DateFilterOptionTypes.dateType),
      },
      {
        value: BuzzFilterTypes.RELEVANCE,
        categoryType: 'relevanceFilters',
        fieldName: filter.relevanceFilter,
        filterGroupTitle: filter.selectRelevanceFilter,
        filterKey: 'filterValueId',
        displayName: 'filterValueId',
        customLabelFunction: BuzzFilterHelper.getRelevanceFilterOptionLabel,
      },
    ];
    return categories.map((category) => ({ ...category, key: category.categoryType, options: [] }));
  },

  /** The categories for which the server sends options. */
  getFilterCategories: (available: FeedFilters): BuzzFilterCategory[] =>
    BuzzFilterHelper.getDefaultFilterCategories()
      .map((category) => {
        const { categoryType, filterKey, displayName, customLabelFunction } = category;
        const options = readRecords(available[categoryType]).map((record) => ({
          value: record[filterKey],
          label: (customLabelFunction ? customLabelFunction(record[displayName]) : record[displayName]) ?? '',
          isSelected: false,
        }));
        return { ...category, options };
      })
      .filter(({ options }) => options.length > 0),

  getRelevanceFilterOptionLabel(id: number): string | undefined {
    const { filter } = CurrentLanguage.Language;
    const labels: Record<number, string> = {
      [RelevanceFilters.POSTED_BY_ME]: filter.postedByMe,
      [RelevanceFilters.POSTED_BY_OTHERS]: filter.postedByOthers,
      [RelevanceFilters.COMMENTED_BY_ME]: filter.commentedByMe,
    };
    return labels[id];
  },

  getSortOptions(): SortOption[] {
    const { filter } = CurrentLanguage.Language;
    const { STATUS, RECENTLY_UPDATED, RECENTLY_POSTED, MOST_VIEWED, MOST_COMMENTED } = BUZZ_SORT_OPTION_KEYS;
    const order = SORT_ORDER_TYPES.DESCENDING;
    return [
      { key: STATUS, display: filter.statusText },
      { key: RECENTLY_UPDATED, display: filter.recentlyUpdated, order },
      { key: RECENTLY_POSTED, display: filter.recentlyPosted, order },
      { key: MOST_VIEWED, display: filter.mostViewed, order },
      { key: MOST_COMMENTED, display: filter.mostCommentedOn, order },
    ];
  },

  /** The number by which the server knows a sort in this direction. */
  getSelectedSortOption(key: number, order?: SortOrder): number | undefined {
    if (key === BUZZ_SORT_OPTION_KEYS.STATUS) return key;
    if (!ordered.includes(key)) return undefined;
    return order === SORT_ORDER_TYPES.DESCENDING ? key : key - 1;
  },
};
