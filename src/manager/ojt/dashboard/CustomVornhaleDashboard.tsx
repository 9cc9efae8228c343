import { useRef, useState } from 'react';
import { FileProcessing } from '../../../core/files/FileProcessing';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecord } from '../../../core/lib/readValues';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../../shell/registry';
import { readingColumn } from '../../../ui/columns';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../../ui/filters/FilterSortButton';
import { type SortOption, SortOptionsPopup } from '../../../ui/filters/SortOptionsPopup';
import { SORT_ORDER_TYPES } from '../../../ui/filters/sortKeys';
import { useLoad } from '../../../ui/lists/useLoad';
import { windowEventScript } from '../../../webapps/pageScripts';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../../../webapps/WebAppHost';
import { webAppContext } from '../../../webapps/webAppContext';
import { OJTWebMessageTypes } from '../../OJTWebMessageTypes';
import { chosenCategories, fetchDashboardFilters, filterDetail } from './dashboardFilters';

const types = OJTWebMessageTypes;
const order = SORT_ORDER_TYPES.DESCENDING;

function sortOptions(): SortOption[] {
  const { ojt, contentCollection } = CurrentLanguage.Language;
  const displays = {
    username: ojt.evaluateName,
    evaluateeUserName: ojt.EvaluateeId,
    name: ojt.vornhale,
    assignedOn: ojt.assignedOn,
    attemptCount: ojt.attemptCount,
    reattemptOn: ojt.reattemptOn,
    completedOn: ojt.completedOn,
    status: contentCollection.filters.status,
  };
  return Object.entries(displays).map(([key, display]) => ({ key, display, order }));
}

const proofUpload = {
  contextType: FileProcessing.FileContextTypes.OJT_RESPONSE_PROOF,
  reply: (proof: object, { message }: WebAppMessage) => {
    const { checkPoint } = readRecord(message);
    return {
      type: checkPoint === null ? types.CAPTURED_FILE_CONSOLIDATE_FEEDBACK : types.CAPTURED_FILE_CHECKPOINT,
      message: { proof, checkPoint: checkPoint ?? null },
    };
  },
};

/** The training records of a manager's people: the page lists them, the app filters and sorts. */
export function CustomVornhaleDashboard({ navigation }: ScreenProps<'CUSTOM_VORNHALE_DASHBOARD'>) {
  const host = useRef<WebAppHostHandle>(null);
  const filterPanel = useRef<ModalBoxHandle>(null);
  const sortList = useRef<ModalBoxHandle>(null);
  const [hasBar, setHasBar] = useState(true);
  const [applied, setApplied] = useState<FilterCategory[] | null>(null);
  const [sortBy, setSortBy] = useState('');
  const filters = useLoad({ key: ['dashboardFilters'], load: fetchDashboardFilters });

  const categories = applied ?? filters.data ?? [];
  const filterCount = chosenCategories(categories).length;
  const options = sortOptions();

  const sendFilters = (chosen: FilterCategory[]) =>
    host.current?.run(windowEventScript(types.MOBILE_CUSTOM_MANAGER_DASHBOARD_FILTERS, filterDetail(chosen)));
  const sendSort = (key: string) =>
    host.current?.run(
      windowEventScript(types.MOBILE_CUSTOM_MANAGER_DASHBOARD_SORT, {
        sortValues: { sortBy: key, sortOrder: order },
      }),
    );

  const apply = (chosen: FilterCategory[]) => {
    sendFilters(chosen);
    setApplied(chosen);
    filterPanel.current?.close();
  };
  const reset = (cleared: FilterCategory[]) => {
    setApplied(cleared);
    host.current?.reload();
    filterPanel.current?.close();
  };
  const openFilters = () => {
    if (filters.error) void filters.retry();
    filterPanel.current?.open();
  };

  return (
    <WebAppHost
      ref={host}
      service="OJT_WEB"
      hasCacheBuster
      hasHeader
      replies={{
        [types.OJT_WEB_LOADED]: () => ({ type: types.CUSTOM_MANAGER_DASHBOARD, message: webAppContext() }),
      }}
      handlers={{
        // After a reload the page doesn't know the chosen filters and order, so send them again.
        [types.CUSTOM_MANAGER_DASHBOARD_LOADED]: () => {
          setHasBar(true);
          if (filterCount > 0) sendFilters(categories);
          if (sortBy) sendSort(sortBy);
        },
        [types.CUSTOM_MANAGER_DASHBOARD_UNLOADED]: () => setHasBar(false),
      }}
      uploads={{ [types.OJT_PROOF_UPLOAD]: proofUpload }}
      closeTypes={[types.CLOSE_IFRAME]}
      onClose={() => closeOwnScreen(navigation)}
      pageScript=""
      allowsMixedMedia
      bounces
      testID="training-dashboard"
    >
      {hasBar && (
        <>
          <FilterSortButton
            filterCount={filterCount}
            sortBy={options.find(({ key }) => key === sortBy)?.display}
            onPressFilterButton={openFilters}
            onPressSortButton={() => sortList.current?.open()}
            containerStyle={readingColumn}
            testID="training-dashboard-bar"
          />
          <AppTwoLevelFilters
            forwardedRef={filterPanel}
            categories={categories}
            filterCount={filterCount}
            isClearAllEnabled={filterCount > 0}
            multiSelectOptionEnabled
            canShowLoadingMask={filters.isRefreshing}
            onApply={apply}
            onReset={reset}
            onCancel={() => filterPanel.current?.close()}
          />
          <SortOptionsPopup
            ref={sortList}
            options={options}
            sortBy={sortBy}
            orderBy={order}
            renderArrowImage={false}
            onSelect={(key: string) => {
              setSortBy(key);
              sendSort(key);
            }}
          />
        </>
      )}
    </WebAppHost>
  );
}
