import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import {
  getAllBatchesParticipationLog,
  getSelectedBatchParticipationLog,
} from '../../../models/classroom/participationLog';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { SearchInputView } from '../../../ui/SearchInputView';
import { useToday } from '../../../ui/useToday';
import type { BatchState } from './BatchActions';
import type { BatchesHost } from './BatchesHost';
import { BatchRow } from './BatchRow';
import { ModuleBatchSortAndFilter } from './ModuleBatchSortAndFilter';
import type { ListedBatch } from './requests';
import { getSeatsAvailabilityOfBatch, isOnWaitlist } from './seats';
import { useBatchEnrolment } from './useBatchEnrolment';
import { useBatchList } from './useBatchList';

const NONE = -1;

const keyOf = ({ batchId }: ListedBatch) => String(batchId);

/** The batches of a classroom module. Learners enrol in the module by choosing one of them. */
export function ModuleBatchesTabView({ navigation, ...host }: BatchesHost & { navigation: Navigation }) {
  const { moduleData } = host;
  const list = useBatchList(host);
  const enrolment = useBatchEnrolment({ host, list, navigation });
  const [currentSelectedBatchId, setSelectedBatch] = useState(NONE);
  const logs = getAllBatchesParticipationLog(moduleData.participationLog);
  // A batch closes after its last day.
  useToday();

  const stateOf = (batch: ListedBatch): BatchState => {
    if (batch.batchId === enrolment.pendingBatchId) return 'pending';
    if (list.enrolledBatchIds.includes(batch.batchId))
      return isOnWaitlist(batch, moduleData) ? 'waiting' : 'own';
    if (batch.isApprovalPending) return 'pending';
    return !host.isBound && getSeatsAvailabilityOfBatch(batch).isOpen ? 'open' : 'closed';
  };

  const viewSessionsToggle = (batchId: number) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setSelectedBatch(batchId === currentSelectedBatchId ? NONE : batchId);
  };
  const draw = ({ item: batch }: { item: ListedBatch }) => {
    const { batchId } = batch;
    return (
      <BatchRow
        batch={batch}
        state={stateOf(batch)}
        participationLog={getSelectedBatchParticipationLog(logs, batchId)}
        isExpanded={batchId === currentSelectedBatchId}
        isWaiting={batchId === enrolment.busyBatchId}
        isDisabled={enrolment.isBusy}
        onOpen={() => host.openModule(batch)}
        onEnroll={() => enrolment.enroll(batch)}
        onDecline={() => enrolment.showDeclineNominationPopup(batchId)}
        onEnrollReportees={() =>
          navigateToScreen(navigation, RouteNames.ENROLL_REPORTEES_TO_MODULE, { moduleData, batch })
        }
        onToggleSessions={() => viewSessionsToggle(batchId)}
        navigation={navigation}
      />
    );
  };

  const { common, peopleAnalytics } = CurrentLanguage.Language;
  const search = (
    <SearchInputView
      showLoadingMask
      value={list.searchText}
      placeholderText={peopleAnalytics.searchPlaceholder}
      onSubmit={list.searchModuleBatches}
      onClear={() => list.searchModuleBatches('')}
      containerStyle={styles.search}
      testID="batch-search"
    />
  );
  const sortAndFilter = <ModuleBatchSortAndFilter {...list} />;
  return (
    <View style={styles.tab}>
      <DataFetchAndDisplayPattern
        {...list}
        refresh={undefined}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
            numberOfItems={8}
            horizontal={false}
          />
        )}
        showEmptyData={() => (
          <>
            {search}
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.emptyIltBatches}
              width={180}
              height={120}
              textType={TextType.SEMIBOLD}
              text={common.emptyView.noResultFound}
            />
            {sortAndFilter}
          </>
        )}
        showData={() => (
          <>
            {search}
            <List
              {...list}
              keyExtractor={keyOf}
              renderItem={draw}
              extraData={draw}
              onEndReachedThreshold={0.7}
              contentContainerStyle={styles.list}
            />
            {sortAndFilter}
          </>
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  search: { height: 44, margin: 12, borderRadius: 8 },
  list: { paddingTop: 2 },
});
