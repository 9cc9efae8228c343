import { useMemo, useState } from 'react';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { ARTIFACT_FILTER_FACET_KEYS } from '../../ui/filters/filterKeys';
import { countSelected } from '../../ui/filters/filterSelection';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import { SORT_ORDER_TYPES } from '../../ui/filters/sortKeys';
import { useLoad } from '../../ui/lists/useLoad';
import { usePagedList } from '../../ui/lists/usePagedList';
import type { Sort } from './ListControls';
import {
  type ArtefactReport,
  fetchArtefactFilters,
  getArtefactsAnalyticsForUser,
  ROWS_ON_A_PAGE,
} from './requests';
import { lowerCase, sortRows } from './sortRows';
import { useSortedPages } from './useSortedPages';

const { PROVIDERS, TYPES, SKILLS, COMPLETED_STATUS } = ARTIFACT_FILTER_FACET_KEYS;
const artefactFilterKeys = [PROVIDERS, TYPES, SKILLS, COMPLETED_STATUS].map((key) => ({ key }));
const NO_CATEGORIES: FilterCategory[] = [];
const NEWEST_FIRST: Sort = { by: 'enrolledOn', order: SORT_ORDER_TYPES.DESCENDING };

function sortArtefacts(rows: readonly ArtefactReport[], { by, order }: Sort): ArtefactReport[] {
  if (by === 'artifactName') {
    const byName = (first: string, second: string) => first.localeCompare(second);
    return sortRows(rows, order, ({ artifactName }) => lowerCase(artifactName), byName);
  }
  if (by === 'estimatedDuration') {
    return sortRows(
      rows,
      order,
      ({ estimatedDuration }) => Number.parseFloat(String(estimatedDuration)) || 0,
    );
  }
  return sortRows(rows, order, ({ enrolledOn }) => enrolledOn);
}

/** A learner's content items, filtered by the server. Nothing is loaded before `isEnabled`. */
export function useArtefactReport(userId: number, isEnabled: boolean) {
  const [chosen, setChosen] = useState<FilterCategory[]>();
  const list = usePagedList<ArtefactReport>({
    key: ['artefactReport', userId, chosen],
    pageSize: ROWS_ON_A_PAGE,
    loadPage: async ({ offset }) =>
      sortArtefacts(await getArtefactsAnalyticsForUser(userId, offset, chosen), NEWEST_FIRST),
    isEnabled,
  });
  const configuration = useLoad({ key: ['artefactFilters', userId], load: fetchArtefactFilters, isEnabled });

  const { items } = list;
  const { sorted, sort, setSort, restart } = useSortedPages(items, sortArtefacts, NEWEST_FIRST);
  const skills = configuration.data && (configuration.data.skills ?? []);
  const found = useMemo(
    () =>
      skills
        ? ModuleFilterHelper.getFilterOptionsFromArtefacts(items, artefactFilterKeys, skills)
        : NO_CATEGORIES,
    [items, skills],
  );
  const filterCount = countSelected(chosen ?? NO_CATEGORIES);
  const filter = (categories: FilterCategory[]) => {
    setChosen(countSelected(categories) > 0 ? categories : undefined);
    restart();
  };
  return {
    list,
    rows: sorted,
    categories: chosen ?? found,
    filterCount,
    setChosen: filter,
    /** The filters in use, which an export needs, too. */
    chosen,
    sort,
    setSort,
    isLoadingOn: false,
  };
}
