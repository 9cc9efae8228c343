import {
  FlashList,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItemInfo,
} from '@shopify/flash-list';
import {
  type ComponentRef,
  Fragment,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
  useCallback,
  useLayoutEffect,
} from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { dismissByDrag } from '../../platform/keyboard';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { IndicatorSize, LoadingMask } from '../LoadingMask';
import { AppRefreshControl } from './AppRefreshControl';
import { scrollsToTop } from './scrollsToTop';
import { sortRows } from './sortRows';

export type ListRef<Item> = FlashListRef<Item>;

interface NextPageProps {
  isLoadingNextPage?: boolean;
  hasNextPageFailed?: boolean;
  retryNextPage?: () => void;
  /** Shown beside the spinner of the next page. */
  nextPageText?: string;
}

function NextPageState(props: NextPageProps) {
  const { isLoadingNextPage, hasNextPageFailed, retryNextPage, nextPageText } = props;
  if (isLoadingNextPage) {
    return <LoadingMask size={IndicatorSize.SMALL} text={nextPageText} style={styles.loading} />;
  }
  if (!hasNextPageFailed) return null;
  const { common } = CurrentLanguage.Language;
  return (
    <View style={styles.failure}>
      <AppText type={TextType.SNORMAL} style={styles.failureText}>
        {common.emptyView.sorryWeAreLost}
      </AppText>
      <AppButton buttonNeutral title={common.tryAgainText} onPress={retryNextPage} />
    </View>
  );
}

interface CellProps extends Omit<ViewProps, 'style'> {
  ref: RefObject<ComponentRef<typeof View> | null>;
  index: number;
  style: ViewStyle;
}

const hasReadingFlow = () => CSS.supports('reading-flow', 'source-order');

/**
 * Reused rows are in any order in a browser's page, and the keyboard and screen readers would follow that
 * order. `readingOrder` gives them the order of the list; Firefox and Safari need sorted rows.
 */
function BrowserCell({ index, style, ...props }: CellProps) {
  const { ref } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a row with a new index has a new place
  useLayoutEffect(() => {
    const cells = (ref.current as unknown as HTMLElement | null)?.parentElement;
    if (!cells) return;
    if (hasReadingFlow()) cells.style.setProperty('reading-flow', 'source-order');
    else sortRows(cells);
  }, [ref, index]);
  const place = { dataSet: { row: index } };
  return <View {...props} {...place} style={{ ...style, ...{ readingOrder: String(index) } }} />;
}

/**
 * Phones mirror `left` in right-to-left layouts, browsers do not: their grids would fill from the wrong side.
 */
const MirroredCell = ({ style, ...props }: CellProps) => (
  <BrowserCell {...props} style={{ ...style, left: 'auto', right: style.left }} />
);

/**
 * Where scrollbars take up room, one that comes and goes changes the width of the rows, and so their height:
 * a list that ends just at the window's edge would be laid out again and again, forever.
 */
// Seen with @shopify/flash-list 2.3.
const fixedWidth = { style: { scrollbarGutter: 'stable' } };

export interface ListProps<Item>
  extends NextPageProps,
    Omit<
      FlashListProps<Item>,
      | 'data'
      | 'renderItem'
      | 'keyExtractor'
      | 'onEndReached'
      | 'onRefresh'
      | 'refreshing'
      | 'refreshControl'
      | 'ListFooterComponent'
    > {
  items: readonly Item[];
  /**
   * A new function re-renders all rows. For long lists, pass the same one each time, or put the rows into
   * `memo`.
   */
  renderItem: (info: ListRenderItemInfo<Item>) => ReactElement | null;
  /** The same text for a row wherever it is in the list, so never its index. */
  keyExtractor: (item: Item, index: number) => string;
  /**
   * Rows that leave the window are filled with other items instead of being unmounted. Only for rows without
   * state or running work of their own.
   */
  areRowsReused?: boolean;
  loadNextPage?: () => void;
  refresh?: () => void;
  isRefreshing?: boolean;
  /** Drawn below the last row, above the spinner or the failure of the next page. */
  footer?: ReactNode;
  ref?: Ref<FlashListRef<Item>>;
}

/**
 * A list that mounts only the rows near the visible part. Takes what the load hooks return: `<List {...posts}
 * keyExtractor={…} renderItem={…} />`.
 */
export function List<Item>({
  items,
  renderItem,
  keyExtractor,
  areRowsReused = false,
  loadNextPage,
  isLoadingNextPage,
  hasNextPageFailed,
  retryNextPage,
  nextPageText,
  refresh,
  isRefreshing = false,
  footer,
  ...rest
}: ListProps<Item>) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `keyExtractor` does the same as the old one
  const draw = useCallback(
    (info: ListRenderItemInfo<Item>) =>
      areRowsReused ? (
        renderItem(info)
      ) : (
        <Fragment key={keyExtractor(info.item, info.index)}>{renderItem(info)}</Fragment>
      ),
    [areRowsReused, renderItem],
  );
  const Cell = Number(rest.numColumns) > 1 && LocalesHelper.isRTL() ? MirroredCell : BrowserCell;
  return (
    <FlashList
      CellRendererComponent={deviceInfo.isBrowser ? (Cell as any) : undefined}
      maintainVisibleContentPosition={{ disabled: true }}
      onEndReachedThreshold={1}
      scrollsToTop={scrollsToTop()}
      keyboardShouldPersistTaps="handled"
      {...rest}
      // Browsers treat any scroll as a drag, even if a search has just made the list shorter: the search
      // field would lose the focus. On phones, a drag has to close the keyboard: it covers the last rows.
      keyboardDismissMode={deviceInfo.isBrowser ? 'none' : (rest.keyboardDismissMode ?? dismissByDrag)}
      overrideProps={deviceInfo.isBrowser && !rest.horizontal ? fixedWidth : undefined}
      data={items}
      renderItem={draw}
      keyExtractor={keyExtractor}
      onEndReached={loadNextPage}
      refreshControl={
        refresh && !rest.horizontal ? (
          <AppRefreshControl refreshing={isRefreshing} onRefresh={refresh} />
        ) : undefined
      }
      ListFooterComponent={
        <>
          {footer}
          <NextPageState
            isLoadingNextPage={isLoadingNextPage}
            hasNextPageFailed={hasNextPageFailed}
            retryNextPage={retryNextPage}
            nextPageText={nextPageText}
          />
        </>
      }
    />
  );
}

const styles = AppStyleSheet.create({
  loading: { flex: 0, padding: 16, backgroundColor: CurrentTheme.Theme.TRANSPARENT },
  failure: { alignItems: 'center', gap: 8, padding: 16 },
  failureText: { color: CurrentTheme.Theme.TEXTCOLOR, textAlign: 'center' },
});
