import { useState } from 'react';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useHiddenRetry } from '../../ui/lists/useHiddenRetry';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { type BuzzFilterCategory, BuzzFilterHelper, BuzzFilterTypes } from './BuzzFilterHelper';
import { filterByTag, filterOf, markTag, noFilter } from './feedFilters';

const isOfContext = ({ value }: BuzzFilterCategory) =>
  value === BuzzFilterTypes.SKILLS || value === BuzzFilterTypes.TEAMS;

/**
 * The feed's filters, and which of them are chosen. `hasContext`: the feed belongs to one skill, team or
 * module, so people can't choose others.
 */
export function useBuzzFilters({ shareType, hasContext }: { shareType: number; hasContext: boolean }) {
  const load = useLoad({ key: ['buzzFilters'], load: BuzzDataHelper.getApplicableFiltersForBuzz });
  const { data, loadingState } = load;
  useRefreshEvents(['refreshSkillList', 'teams:changed'], load.refresh);
  useHiddenRetry(load);
  const [filter, setFilter] = useState(() => noFilter(shareType));
  const [chosen, setChosen] = useState<BuzzFilterCategory[] | null>(null);

  const canShowFilter = Boolean(data?.dateFilters || data?.skills || data?.teams);
  const available = canShowFilter && data ? BuzzFilterHelper.getFilterCategories(data) : [];
  const filterCategories = chosen ?? available.filter((one) => !(hasContext && isOfContext(one)));

  return {
    filter,
    canShowFilter,
    isLoading: loadingState === LoadingState.FETCHING,
    filterCategories,
    onFilterApply(categories: BuzzFilterCategory[]) {
      setChosen(categories);
      setFilter(filterOf(categories, shareType, filter.skillTagFilterEnable));
    },
    onFilterReset() {
      setChosen(null);
      setFilter(noFilter(shareType));
    },
    addSkillTagInFilter(post: BuzzPostItem) {
      if (filterCategories.length > 0) setChosen(markTag(filterCategories, post));
      setFilter(filterByTag(filter, post));
    },
  };
}
