import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { readNumber } from '../../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { getEnrolledBatchIds } from '../../../models/classroom/getEnrolledBatchIds';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { ModuleFilterHelper } from '../../../ui/filters/ModuleFilterHelper';
import type { SortOption } from '../../../ui/filters/SortOptionsPopup';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { useReloadAtStart } from '../useReloadAtStart';
import type { BatchesHost } from './BatchesHost';
import { moveLearner } from './moveLearner';
import { getModuleBatches, type ListedBatch } from './requests';

const PAGE = 10;

/** A module's batches, searched, filtered and sorted, and which of them are the learner's own. */
export function useBatchList({
  moduleData,
  onBatchesLoad,
  isRefreshBatchTab = false,
  setRefreshBatchTab,
}: BatchesHost) {
  const { moduleId } = moduleData;
  const [searchText, setSearchText] = useState('');
  const [selectedSortOption, setSort] = useState<SortOption>(ModuleFilterHelper.getBatchSortOptions()[0]);
  const [selectedFilterOption, setFilter] = useState<number>(
    readNumber(ApplicationSettingsHelper.defaultBatchFilterOption, 0) || ModuleBatch.FilterEnrolledStatus.ALL,
  );
  const { order } = selectedSortOption;
  const list = usePagedList<ListedBatch>({
    key: ['moduleBatches', moduleId, searchText, order, selectedFilterOption],
    pageSize: PAGE,
    loadPage: async ({ offset, cursor: totalCount }) => {
      const page = await getModuleBatches({
        moduleId,
        fetchCount: PAGE,
        offset,
        totalCount,
        filter: selectedFilterOption,
        sortOrder: order,
        searchText,
      });
      return { items: page.batches, totalCount: page.totalCount, cursor: page.totalCount };
    },
    getId: ({ batchId }) => batchId,
  });
  const { items, refreshInPlace, setItems } = list;

  // The ids of the learner's batches: read from the module whenever it is reloaded, and changed here in
  // between.
  const [own, setOwn] = useState<{ moduleData: LearnerModule; ids: number[] }>(() => ({
    moduleData,
    ids: getEnrolledBatchIds(moduleData),
  }));
  if (own.moduleData !== moduleData) setOwn({ moduleData, ids: getEnrolledBatchIds(moduleData) });
  const changeOwn = (left: number, joined: number[] = []) =>
    setOwn((held) => ({ ...held, ids: [...held.ids.filter((id) => id !== left), ...joined] }));

  const notifyLoaded = useEffectEvent(() => onBatchesLoad?.());
  useEffect(() => {
    if (items.length > 0) notifyLoaded();
  }, [items]);

  const isFirst = useRef(true);
  const refreshForHost = useEffectEvent(() => {
    // The first list loads anyway: only later requests of the host need a refresh.
    if (!isFirst.current) void refreshInPlace();
    setRefreshBatchTab?.(false);
  });
  useEffect(() => {
    if (isRefreshBatchTab) refreshForHost();
    isFirst.current = false;
  }, [isRefreshBatchTab]);
  useRefreshEvents(['refreshClassroomBatches'], refreshInPlace);
  useReloadAtStart(
    items.filter(({ batchId }) => own.ids.includes(batchId)),
    refreshInPlace,
  );
  useAppEvent('refreshBatchStatusAfterUnenroll', (batchId) => changeOwn(batchId));

  return {
    ...list,
    searchText,
    searchModuleBatches: (text: string) => setSearchText(text.trim()),
    selectedSortOption,
    onSort: setSort,
    selectedFilterOption,
    onFilterApply: setFilter,
    enrolledBatchIds: own.ids,
    /** Updates the list after the learner has joined a batch. `oldBatchId` is the one they left for it, or 0. */
    changeBatches: (oldBatchId: number, newBatchId: number) => {
      if (oldBatchId) setItems((rows) => moveLearner(rows, oldBatchId, newBatchId));
      changeOwn(oldBatchId, [newBatchId]);
    },
  };
}
