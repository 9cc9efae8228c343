import { type ReactElement, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';

interface AnalyticsListProps<Row> {
  rows: readonly Row[];
  loadingState: LoadingState;
  retry: () => unknown;
  keyExtractor: (row: Row) => string;
  renderItem: (row: Row) => ReactElement;
  /** The text that the rows were searched for. */
  searchText?: string;
  /** Other data that the rows show: when it changes, they are drawn again. */
  extraData?: unknown;
  /** Stays visible while rows load or fail: people choose here which rows to see. */
  header?: ReactElement;
  placeholderCount?: number;
  /** Shown when there are no rows at all; `showNoMatch` is for a search without results. */
  showEmptyData?: () => ReactNode;
  showNoMatch?: () => ReactNode;
}

export const CardsPlaceholder = ({ count = 8 }: { count?: number }) => (
  <View style={styles.waiting}>
    <PlaceholderWidget
      widgetKey={PlaceholderWidgetKeys.MY_PEOPLE_ANALYTICS}
      numberOfItems={count}
      horizontal={false}
      backgroundColor={CurrentTheme.Theme.TRANSPARENT}
    />
  </View>
);

export const NoPeople = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.usersEmptyVIEW}
    width={EMPTY_VIEW_ICON_WIDTH}
    height={EMPTY_VIEW_ICON_HEIGHT}
    textType={TextType.NORMAL}
    text={CurrentLanguage.Language.chat.emptyView.noUsersFoundText}
    ctrStyle={styles.nobody}
  />
);

const Separator = () => <View style={styles.separator} />;

/** Cards of people or of groups. All rows are loaded at once, without pages. */
export function AnalyticsList<Row>(props: AnalyticsListProps<Row>) {
  const { rows, loadingState, retry, keyExtractor, renderItem, extraData, header, searchText } = props;
  const { showEmptyData = () => <NoPeople />, showNoMatch = showEmptyData } = props;
  const isLoaded = loadingState === LoadingState.FETCHED_AND_AVAILABLE;
  const list = useRef<ListRef<Row>>(null);
  useRefreshEvents(['refreshOutdated'], retry);
  useEffect(() => {
    // Scroll to the first match: it may be above the rows that were in view.
    if (searchText) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [searchText]);
  return (
    <List
      ref={list}
      areRowsReused
      items={isLoaded ? rows : []}
      extraData={extraData}
      keyExtractor={keyExtractor}
      renderItem={({ item }) => <View style={styles.row}>{renderItem(item)}</View>}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={header}
      ListEmptyComponent={
        <DataFetchAndDisplayPattern
          loadingState={loadingState}
          retry={retry}
          showFetchingMessage={() => <CardsPlaceholder count={props.placeholderCount} />}
          showEmptyData={showEmptyData}
          showData={showNoMatch}
        />
      }
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={false}
      keyboardDismissMode="interactive"
      contentContainerStyle={styles.content}
    />
  );
}

const styles = AppStyleSheet.create({
  content: { paddingTop: 12, paddingBottom: 24 },
  row: { paddingHorizontal: 16 },
  // The placeholder widget has side margins of its own.
  waiting: { paddingHorizontal: 6 },
  separator: { height: 18 },
  nobody: { paddingVertical: 60 },
});
