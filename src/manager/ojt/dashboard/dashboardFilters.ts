import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecords } from '../../../core/lib/readValues';
import { getJson } from '../../../core/requests/request';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';

type Option = [id: string | number, label: string];

const category = (id: string, label: string, options: Option[], more: object = {}): FilterCategory => ({
  id,
  key: id,
  label,
  fieldName: label,
  options: options.map(([value, text]) => ({ id: value, value, label: text, isSelected: false })),
  ...more,
});

/**
 * The filters that the server doesn't list. The states are in the order in which a record goes through them.
 */
export function getStaticFilters(): FilterCategory[] {
  const { contentCollection, module, ojt, activity, peopleAnalytics } = CurrentLanguage.Language;
  return [
    category(
      'status',
      contentCollection.filters.status,
      [
        ['NOT_STARTED', module.notStartedText],
        ['IN_PROGRESS', module.inProgress],
        ['OBSERVATION', ojt.observation],
        ['CONCLUDED', ojt.concluded],
        ['READY_REATTEMPT', ojt.readyReattemptText],
        ['AWAIT_REATTEMPT', ojt.awaitReattemptText],
        ['COMPLETED', ojt.Completed],
      ],
      { canSkipSort: true },
    ),
    category(
      'result',
      activity.quiz.resultHeading,
      [
        ['pass', peopleAnalytics.pass],
        ['fail', peopleAnalytics.fail],
      ],
      { canSkipSort: true, isGroupLevelMultiSelectionDisabled: true },
    ),
  ];
}

/** The organisation's own filters, then those that every dashboard has. */
export async function fetchDashboardFilters(): Promise<FilterCategory[]> {
  const { OJT } = AppHelper.MicroServiceTypes;
  const definitions = await getJson(AppHelper.getMicroServiceUrl(OJT, 'manager-dashboard/filters'));
  const own = readRecords(definitions).map(({ filterKey, filterLabel, options }) =>
    category(
      filterKey,
      filterLabel,
      readRecords(options).map(({ id, value, label, name }) => [id || value, label || name || value]),
    ),
  );
  return [...own, ...getStaticFilters()];
}

const chosenIn = ({ options }: FilterCategory) => options.filter(({ isSelected }) => isSelected);

/** The categories in which something is chosen. */
export const chosenCategories = (categories: FilterCategory[]) =>
  categories.filter((one) => chosenIn(one).length > 0);

/** What the dashboard page is sent: `{ status: { COMPLETED: true } }`. */
export const filterDetail = (categories: FilterCategory[]) => ({
  filters: {
    globalFilters: Object.fromEntries(
      chosenCategories(categories).map((one) => [
        one.id,
        Object.fromEntries(chosenIn(one).map(({ id }) => [id, true])),
      ]),
    ),
  },
});
