import { useMemo, useState } from 'react';
import { readRecord } from '../../core/lib/readValues';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { ModuleFilterKeys } from '../../ui/filters/filterKeys';
import { keepSelection } from '../../ui/filters/filterSelection';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import { SORT_ORDER_TYPES } from '../../ui/filters/sortKeys';
import { useLoadOn } from '../../ui/lists/useLoadOn';
import { usePagedList } from '../../ui/lists/usePagedList';
import type { DateRange } from '../timePeriods';
import type { Sort } from './ListControls';
import {
  getModuleAnalyticsForUser,
  getOwnModuleAnalytics,
  type LearnerModuleReport,
  ROWS_ON_A_PAGE,
} from './requests';
import { lowerCase, sortRows } from './sortRows';
import { useSortedPages } from './useSortedPages';

const filterKeys = [ModuleFilterKeys.MODULE_TYPE, ModuleFilterKeys.SKILL_NAME];
const namedFields = ['skillName', 'moduleName'];
/** Enough to fill a large window: while a filter leaves fewer rows, further pages are loaded. */
const ENOUGH_ROWS = 6;

const byCompletion = (modules: LearnerModuleReport[]) =>
  sortRows(modules, SORT_ORDER_TYPES.DESCENDING, ({ completionLevel }) => completionLevel);

const sortModules = (modules: readonly LearnerModuleReport[], { by, order }: Sort) =>
  sortRows(modules, order, (module) => {
    if (by === 'leaderBoardPointToOrder') return Number(module.leaderBoardPoint) || 0;
    const value = readRecord(module)[by];
    return namedFields.includes(by) ? lowerCase(value) : value;
  });

interface ModuleReportOptions {
  userId: number;
  /** True for the signed-in learner's own modules, which come all at once and with points. */
  isOwn: boolean;
  period?: DateRange;
}

/** A learner's modules. All loaded ones are kept; the filter only hides some. */
export function useModuleReport({ userId, isOwn, period }: ModuleReportOptions) {
  const list = usePagedList<LearnerModuleReport>({
    key: ['moduleReport', userId, isOwn, period],
    pageSize: ROWS_ON_A_PAGE,
    loadPage: async ({ offset }) =>
      isOwn
        ? { items: byCompletion(await getOwnModuleAnalytics(userId)), hasMore: false }
        : byCompletion(await getModuleAnalyticsForUser(userId, offset, period)),
  });
  const [chosen, setChosen] = useState<FilterCategory[]>([]);
  const { items } = list;
  const { sorted, sort, setSort } = useSortedPages(items, sortModules, {
    by: 'completionLevel',
    order: SORT_ORDER_TYPES.DESCENDING,
  });
  const categories = useMemo(
    () => keepSelection(ModuleFilterHelper.getFilterOptionsFromModules(items, filterKeys, true), chosen),
    [items, chosen],
  );
  const { modules: rows, filterCount } = ModuleFilterHelper.getFilteredModules(
    categories,
    sorted,
    filterKeys,
  );
  const isLoadingOn = useLoadOn(list, filterCount > 0 && rows.length < ENOUGH_ROWS);
  return { list, rows, categories, filterCount, setChosen, sort, setSort, isLoadingOn };
}
