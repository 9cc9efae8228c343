import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { type BuzzFilterCategory, BuzzFilterTypes } from './BuzzFilterHelper';

export interface FeedFilter {
  /** Skills or teams; `shareType` says which. */
  contextIds: number[];
  shareType: number;
  filterName: string;
  dateFilterType?: number;
  relevanceFilters?: number[];
  filterCount: number;
  /** The filter began with a tap on a post's tag. */
  skillTagFilterEnable: boolean;
}

/** `shareType` is that of the unfiltered feed. */
export const noFilter = (shareType: number): FeedFilter => ({
  contextIds: [],
  shareType,
  filterName: '',
  filterCount: 0,
  skillTagFilterEnable: false,
});

const chosenIn = (categories: BuzzFilterCategory[], type: number) =>
  categories
    .filter(({ value }) => value === type)
    .flatMap(({ options }) => options.filter(({ isSelected }) => isSelected));

/** Skills win over teams: the server takes one kind at a time. */
export function filterOf(
  categories: BuzzFilterCategory[],
  hostShareType: number,
  wasFromTag = false,
): FeedFilter {
  const skills = chosenIn(categories, BuzzFilterTypes.SKILLS);
  const contexts = skills.length > 0 ? skills : chosenIn(categories, BuzzFilterTypes.TEAMS);
  const dates = chosenIn(categories, BuzzFilterTypes.DATE);
  const relevance = chosenIn(categories, BuzzFilterTypes.RELEVANCE);
  const ownShareType = skills.length > 0 ? ShareTypes.SPECIFIC_CONTEXT : ShareTypes.SPECIFIC_TEAM;
  return {
    contextIds: contexts.map(({ value }) => value),
    shareType: contexts.length > 0 ? ownShareType : hostShareType,
    filterName: contexts.map(({ label }) => label).join(','),
    dateFilterType: Math.max(0, ...dates.map(({ value }) => value)),
    relevanceFilters: relevance.map(({ value }) => value),
    filterCount: contexts.length + dates.length + relevance.length,
    skillTagFilterEnable: wasFromTag,
  };
}

type TaggedPost = Pick<BuzzPostItem, 'buzzPostShareType' | 'buzzPostContextId' | 'contextName'>;

/** Filters by the skill or team of a post whose tag was tapped; date and relevance stay as they are. */
export const filterByTag = (filter: FeedFilter, post: TaggedPost): FeedFilter => ({
  ...filter,
  contextIds: [post.buzzPostContextId],
  shareType: post.buzzPostShareType,
  filterName: post.contextName,
  skillTagFilterEnable: true,
});

/** Ticks the skill or team of a tapped tag in the filter panel. */
export function markTag(categories: BuzzFilterCategory[], post: TaggedPost): BuzzFilterCategory[] {
  const isSkill = post.buzzPostShareType === ShareTypes.SPECIFIC_CONTEXT;
  const type = isSkill ? BuzzFilterTypes.SKILLS : BuzzFilterTypes.TEAMS;
  return categories.map((category) =>
    category.value === type
      ? {
          ...category,
          options: category.options.map((option) =>
            option.value === post.buzzPostContextId ? { ...option, isSelected: true } : option,
          ),
        }
      : category,
  );
}
