import { useState } from 'react';
import { View } from 'react-native';
import type { EventName } from '../../../core/events/events';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { LAG } from '../../../core/requests/ownWrites';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { useOnNotification } from '../../../shell/notifications/useOnNotification';
import { AppText, TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { Touchable } from '../../../ui/Touchable';
import { useLater } from '../../../ui/useLater';
import { ExpandableListItem, type FeedbackItem, type ItemLook } from './ExpandableListItem';

const FETCH_COUNT = 10;

export interface ListQuery {
  searchText: string;
  offset: number;
  fetchCount: number;
}

interface ExpandableListViewProps extends ItemLook {
  /** Has to differ from the keys of the other lists. */
  listKey: (string | number | boolean)[];
  fetchListData: (query: ListQuery) => Promise<{ rowData: FeedbackItem[]; totalCount: number }>;
  searchText: string;
  /** The event that reloads the list after grades have changed. */
  refreshEvent: Extract<EventName, `evaluations:${string}`>;
  title?: string;
  headerButtonTitle?: string;
  headerButtonOnPress?: () => void;
}

const keyOf = ({ assessmentId, userId, questionId }: FeedbackItem) =>
  String(assessmentId ?? userId ?? questionId);

/** Cards that can be unfolded, loaded page by page. */
export function ExpandableListView(props: ExpandableListViewProps) {
  const { listKey, fetchListData, searchText, refreshEvent, title, headerButtonTitle, ...look } = props;
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set());
  const list = usePagedList<FeedbackItem>({
    key: ['assessmentFeedback', ...listKey, searchText],
    loadPage: async ({ offset }) => {
      const { rowData, totalCount } = await fetchListData({ searchText, offset, fetchCount: FETCH_COUNT });
      return { items: rowData, totalCount };
    },
    getId: keyOf,
  });
  useOnNotification('PENDING_ASSESSMENT_FEEDBACKS', list.refresh);
  useRefreshEvents(['refreshOutdated'], list.refreshInPlace);
  const later = useLater();
  useAppEvent(refreshEvent, ({ value }) => {
    if (!value) return;
    void list.refreshInPlace();
    // The first reply may lack the new grades, and only the web app knows them.
    later(list.refreshInPlace, LAG);
  });

  const toggle = (key: string) =>
    setExpanded((held) => {
      const next = new Set(held);
      if (!next.delete(key)) next.add(key);
      return next;
    });

  const { explore, activity } = CurrentLanguage.Language;
  const emptyText = searchText
    ? explore.emptyView.searchResultsNotAvailable
    : activity.assignment.noAssessmentsFound;
  return (
    <View style={styles.list}>
      {(title || headerButtonTitle) && (
        <View style={styles.header}>
          <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
            {title}
          </AppText>
          {headerButtonTitle && (
            <Touchable
              accessibilityLabel={headerButtonTitle}
              onPress={props.headerButtonOnPress}
              testID="feedback-history"
              style={styles.button}
            >
              <AppText type={TextType.SEMIBOLD} style={styles.buttonText}>
                {headerButtonTitle}
              </AppText>
            </Touchable>
          )}
        </View>
      )}
      <DataFetchAndDisplayPattern
        {...list}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.ojtEmptyView}
            width={150}
            height={150}
            text={fillTerms(emptyText)}
          />
        )}
        showData={() => (
          <List
            {...list}
            extraData={expanded}
            onEndReachedThreshold={0.7}
            contentContainerStyle={styles.rows}
            keyExtractor={keyOf}
            renderItem={({ item, index }) => (
              <ExpandableListItem
                {...look}
                item={item}
                index={index}
                isExpanded={expanded.has(keyOf(item))}
                onToggle={() => toggle(keyOf(item))}
              />
            )}
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  button: { minHeight: 44, justifyContent: 'center' },
  buttonText: { color: Theme.PRIMARYCOLOR },
  rows: { paddingVertical: 6 },
});
