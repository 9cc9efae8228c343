import { useCallback } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readRecords } from '../../../core/lib/readValues';
import { showSnackbar } from '../../../core/notices';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../../core/theme/constants';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AppText, TextType } from '../../../ui/AppText';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { type BatchToComplete, ClassroomBatchApi } from '../ClassroomBatchApi';
import { ClassroomCompletionBatchItem } from './ClassroomCompletionBatchItem';
import { ClassroomCompletionEmptyView } from './ClassroomCompletionEmptyView';

const PAGE = 10;

const keyOf = ({ batchId }: BatchToComplete) => String(batchId);

/** The batches that the skill master still has to mark as completed. */
export function ClassroomCompletionToDoListView({ navigation }: ScreenProps) {
  const list = usePagedList<BatchToComplete>({
    key: ['batchesToComplete'],
    pageSize: PAGE,
    loadPage: async ({ offset }) => {
      const { batchList, totalCount } = await ClassroomBatchApi.getBatchesToComplete(offset, PAGE);
      return { items: readRecords(batchList), totalCount: totalCount ?? 0 };
    },
    getId: keyOf,
  });
  const { refreshInPlace } = list;
  useRefreshEvents(['refreshOutdated'], refreshInPlace);
  const { classroom, module } = CurrentLanguage.Language;

  const open = useCallback(
    (batch: BatchToComplete) =>
      navigateToScreen(navigation, RouteNames.CLASSROOM_COMPLETION_VIEW, {
        title: batch.moduleName,
        batch,
        onGoBack: () => {
          showSnackbar({
            text: CurrentLanguage.Language.classroom.markedAsCompleted,
            duration: SNACKBAR_DURATION,
            backgroundColor: CurrentTheme.Theme.SUCCESS,
          });
          void refreshInPlace();
        },
      }),
    [navigation, refreshInPlace],
  );
  return (
    <View style={styles.page}>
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
        showEmptyData={() => <ClassroomCompletionEmptyView />}
        showData={() => (
          <List
            {...list}
            areRowsReused
            keyExtractor={keyOf}
            renderItem={({ item }) => <ClassroomCompletionBatchItem batch={item} onPressBatch={open} />}
            onEndReachedThreshold={0.7}
            nextPageText={module.fetchingView.toListLoading}
            ListHeaderComponent={
              <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
                {fillTerms(classroom.classroomCompletionListTitle)}
              </AppText>
            }
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  title: { padding: 16, color: Theme.TEXTCOLOR },
});
