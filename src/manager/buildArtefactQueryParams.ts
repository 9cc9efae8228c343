import type { FilterCategory, FilterCategoryOption } from '../ui/filters/FilterCategory';

const PAGE = 25;
const ALL_STATES = 3;

const memberNames: Record<string, string> = { providers: 'artifactProvider', types: 'artifactType' };

const chosenValue = (key: string, { id, value }: FilterCategoryOption) =>
  key === 'completedStatus' ? (value ?? ALL_STATES) : (id ?? value);

/** The query for a learner's content items. Set `isReport` for a request that has a file built. */
export function buildArtefactQueryParams(
  userId: number,
  offset = 0,
  filterCategories: FilterCategory[] = [],
  isReport = false,
): Record<string, any> {
  const params: Record<string, any> = {
    offset,
    fetchCount: PAGE,
    timezoneOffsetInMins: new Date().getTimezoneOffset(),
    isLearnerLevelReport: true,
    userId,
    completedStatus: ALL_STATES,
    ...(isReport && { isReport: true, V: Date.now() }),
  };
  for (const { key, options } of filterCategories) {
    const values = options.filter(({ isSelected }) => isSelected).map((option) => chosenValue(key, option));
    if (values.length === 0) continue;
    params[memberNames[key] ?? key] = key === 'skills' ? JSON.stringify(values) : values.join(',');
  }
  return params;
}
