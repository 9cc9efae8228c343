import { useEffect, useEffectEvent, useReducer } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { deselectAll } from '../../ui/filters/filterSelection';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import { SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { fetchSkillModules } from '../skillModules';
import { APPLY_FILTER, MODULES_LOAD, RESET_FILTER, SORT_BY } from './skillInfoActions';
import { initialSkillInfo, skillInfoReducer, sortKeys } from './skillInfoReducer';

interface SkillInfoReports {
  skillId: number | string;
  setFilterCount: (count: number) => void;
  showFilter: (hasModules: boolean) => void;
}

/** The learner's modules of a skill: the server sorts them, the device filters them. */
export function useSkillInfo({ skillId, setFilterCount, showFilter }: SkillInfoReports) {
  const [state, dispatch] = useReducer(skillInfoReducer, initialSkillInfo);
  const { sortBy, order, filterCategories, filterModules } = state;
  const sortOrder = order === SORT_ORDER_TYPES.DESCENDING ? `${sortBy}Desc` : sortBy;
  const load = useLoad({
    key: ['skillInfo', skillId, sortOrder],
    load: () => fetchSkillModules(skillId, sortOrder),
  });
  useRefreshEvents(['refreshSkillInfo'], load.refresh);
  useOnNotification('DETAILED_SKILL_VIEW', load.refresh);

  const apply = (categories: FilterCategory[], all = filterModules) => {
    const { modules, filterCount } = ModuleFilterHelper.getFilteredModules(categories, all, sortKeys);
    setFilterCount(filterCount);
    dispatch({ type: APPLY_FILTER, payload: { filterCategories: categories, skillModules: modules } });
  };
  const reset = (categories: FilterCategory[]) => {
    setFilterCount(0);
    const payload = { filterCategories: deselectAll(categories), skillModules: filterModules };
    dispatch({ type: RESET_FILTER, payload });
  };
  const sort = (toSortBy: string, toOrder?: SortOrder) =>
    dispatch({ type: SORT_BY, payload: { toSortBy, toOrder } });

  const take = useEffectEvent((modules: LearnerModule[]) => {
    showFilter(modules.length > 0);
    dispatch({ type: MODULES_LOAD, payload: modules });
    // Reloaded modules are filtered as before.
    if (filterCategories.length > 0) apply(filterCategories, modules);
  });
  useEffect(() => {
    if (load.data) take(load.data);
  }, [load.data]);

  const hasFailed = load.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  return {
    ...state,
    loadingState: hasFailed ? load.loadingState : state.loadingState,
    retry: load.retry,
    apply,
    reset,
    sort,
  };
}
