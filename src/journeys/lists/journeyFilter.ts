import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecords } from '../../core/lib/readValues';
import type { FilterCategory, FilterCategoryOption } from '../../ui/filters/FilterCategory';
import type { SortOption } from '../../ui/filters/SortOptionsPopup';
import { SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { Journey } from '../Journey';
import { CompletionStatus, FilterOptions, FilterValues } from '../journeyTypes';

const { ASCENDING, DESCENDING } = SORT_ORDER_TYPES;

export interface JourneySort extends SortOption {
  key: number;
  order: SortOrder;
  sortBy: string;
}

const sort = (key: number, display: string[], order: SortOrder, sortBy: string): JourneySort => ({
  key,
  display: display.join(' - '),
  order,
  sortBy,
});

/** Sort options for the learner's own journeys; the first is the default. */
export function standardJourneySortOptions(): JourneySort[] {
  const { recentlyAssigned, duration, name, ascending, descending } = CurrentLanguage.Language.filter;
  return [
    sort(1, [recentlyAssigned], DESCENDING, 'publishedOn'),
    sort(2, [duration, ascending], ASCENDING, 'duration'),
    sort(3, [duration, descending], DESCENDING, 'duration'),
    sort(4, [name, ascending], ASCENDING, 'name'),
    sort(5, [name, descending], DESCENDING, 'name'),
  ];
}

/** Sort options for journeys to join, which the server sorts. */
export function selfEnrollableJourneySortOptions(): JourneySort[] {
  const { filter } = CurrentLanguage.Language;
  return [
    sort(1, [filter.publishedDate, filter.latestFirst], DESCENDING, 'publishedDate'),
    sort(2, [filter.publishedDate, filter.oldestFirst], ASCENDING, 'publishedDate'),
    sort(3, [filter.duration, filter.ascending], ASCENDING, 'duration'),
    sort(4, [filter.duration, filter.descending], DESCENDING, 'duration'),
    sort(5, [filter.popularity], DESCENDING, 'popularity'),
    sort(6, [filter.name, filter.ascending], ASCENDING, 'name'),
    sort(7, [filter.name, filter.descending], DESCENDING, 'name'),
  ];
}

const statusOrder: number[] = [
  CompletionStatus.IN_PROGRESS,
  CompletionStatus.NOT_STARTED,
  CompletionStatus.COMPLETED,
];

const option = (label: string, value: unknown): FilterCategoryOption => ({ label, value, isSelected: false });

/** Filters for the learner's own journeys. A filter with a single option is left out. */
export function journeyFilterOptions(journeys: Journey[]): FilterCategory[] {
  const { filter } = CurrentLanguage.Language;
  const statuses = [...new Set(journeys.map(({ journeyStatus }) => journeyStatus))]
    .filter(Boolean)
    .sort((first, second) => statusOrder.indexOf(first) - statusOrder.indexOf(second));
  const categories = [
    {
      key: FilterOptions.JOURNEY_STATUS,
      fieldName: filter.status,
      filterGroupTitle: filter.status,
      value: FilterValues.JOURNEY_STATUS,
      canSkipSort: true,
      options: statuses.map((status) => option(Journey.getMobileJourneyStatusText(status), status)),
    },
    {
      key: FilterOptions.DURATION,
      fieldName: filter.duration,
      filterGroupTitle: filter.duration,
      value: FilterValues.DURATION,
      canSkipSort: true,
      // The values are days, from and to.
      options: [
        option(filter.Short0To2DaysText, [1, 2]),
        option(filter.Medium3To7DaysText, [3, 7]),
        option(filter.LongMoreThan7DaysText, [8]),
      ],
    },
  ];
  return categories.filter(({ options }) => options.length > 1);
}

/** Filters for journeys to join, made from the search reply. */
export function parseToFilterFormat(facets?: Record<string, any> | null): FilterCategory[] {
  const { filter } = CurrentLanguage.Language;
  const category = (key: string, name: string, title: string, options: FilterCategoryOption[]) => ({
    key,
    fieldName: fillTerms(name),
    filterGroupTitle: fillTerms(title),
    fieldType: 'List',
    value: 0,
    canSkipSort: false,
    options,
  });
  return [
    category(
      'skillFilterValue',
      filter.filterOptions.skills,
      filter.selectSkills,
      readRecords(facets?.skillFilters).map(({ skillName, skillId }) => option(skillName, skillId)),
    ),
    category(
      'durationFilterValue',
      filter.duration,
      filter.selectDuration,
      ['0-10 days', '10-30 days', '>30 days'].map((label, index) => option(label, index + 1)),
    ),
    category(
      'tagFilterValue',
      filter.journeyTags,
      filter.selectJourneyTags,
      readRecords(facets?.tagFilters).map(({ tagName, tagId }) => option(tagName, tagId)),
    ),
  ];
}

/** The chosen filter values, by the key of their category. */
export type Chosen = Record<string, unknown[]>;

export const readChosen = (categories: FilterCategory[]): Chosen =>
  Object.fromEntries(
    categories.map(({ key, options }) => [
      key,
      options.filter(({ isSelected }) => isSelected).map(({ value }) => value),
    ]),
  );

/** Marks the options that were chosen before, as far as they still exist. */
export function withChosen(categories: FilterCategory[], chosen: Chosen): FilterCategory[] {
  const isChosen = (key: string, value: unknown) =>
    chosen[key]?.some((one) => JSON.stringify(one) === JSON.stringify(value)) ?? false;
  return categories.map((category) => ({
    ...category,
    options: category.options.map((one) => ({ ...one, isSelected: isChosen(category.key, one.value) })),
  }));
}

export const selfEnrollableJourneyFilterCount = (chosen: Chosen): number =>
  Object.values(chosen).reduce((sum, values) => sum + values.length, 0);

function matches({ journeyStatus, duration }: Journey, key: string, value: any): boolean {
  if (key === FilterOptions.JOURNEY_STATUS) return journeyStatus === value;
  const [from, to = Number.POSITIVE_INFINITY] = value;
  return from <= duration && duration <= to;
}

/** A missing value counts as greater than any other. */
function compare(first: any, second: any): number {
  if (first === second) return 0;
  if (first == null) return 1;
  if (second == null) return -1;
  return first < second ? -1 : 1;
}

/** Within a category, a journey has to match one of the chosen options; it has to match in every category. */
export function filterAndSort(
  journeys: Journey[],
  chosen: Chosen,
  { sortBy, order }: JourneySort,
): Journey[] {
  const choices = Object.entries(chosen).filter(([, values]) => values.length > 0);
  const turn = order === DESCENDING ? -1 : 1;
  const read = (journey: Journey) => journey[sortBy as keyof Journey];
  return journeys
    .filter((journey) => choices.every(([key, values]) => values.some((one) => matches(journey, key, one))))
    .sort((first, second) => turn * compare(read(first), read(second)));
}
