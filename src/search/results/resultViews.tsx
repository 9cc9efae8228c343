import { View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { gridColumns } from '../../ui/cards/gridColumns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLiveText } from '../../ui/useAnnouncement';

/** Placeholder cards while the results are loading. */
export const ResultPlaceholder = () => (
  <PlaceholderWidget
    widgetKey={PlaceholderWidgetKeys.EXPLORE_SEARCH_VIEW}
    horizontal={false}
    numberOfItems={DeviceHelper.isTablet() ? 18 : 8}
    numberOfColumns={gridColumns()}
  />
);

export const NoResultsView = ({ icon = SvgAssets.searchEmptyVIEW, text }: { icon?: any; text?: string }) => (
  <AppEmptyDataView
    isSVG
    icon={icon}
    width={EMPTY_VIEW_ICON_WIDTH}
    height={EMPTY_VIEW_ICON_HEIGHT}
    text={text ?? CurrentLanguage.Language.explore.emptyView.exploreSearchResultEmpty}
    textType={TextType.NORMAL}
    textStyle={styles.emptyText}
  />
);

interface ResultCountProps {
  count: number;
  /** How many of them are loaded so far. */
  shown?: number;
  /** Shown at the end, in quotation marks. */
  searchText?: string;
}

export function ResultCount({ count, shown, searchText }: ResultCountProps) {
  const texts = CurrentLanguage.Language.explore.resultCount;
  const isOne = count === 1;
  const line = () => {
    if (!searchText) return isOne ? texts.oneFound : texts.found;
    if (shown === undefined) return isOne ? texts.oneFoundFor : texts.foundFor;
    return isOne ? texts.oneShown : texts.shown;
  };
  const text = fillTerms(line(), { count, shown });
  useLiveText(`${text} ${searchText ?? ''}`);
  return (
    <View style={styles.band}>
      <AppText type={TextType.SNORMAL} numberOfLines={1} accessibilityLiveRegion="polite">
        {text}
        {searchText ? (
          // The marks U+2068 and U+2069 keep the quotes in place around a text of the other direction.
          <AppText type={TextType.SSEMIBOLD} trimSpaces={false}>{` \u2068"${searchText}"\u2069`}</AppText>
        ) : null}
      </AppText>
    </View>
  );
}

interface NextPageRowProps {
  isLoadingNextPage: boolean;
  hasNextPageFailed: boolean;
  retry: () => void;
}

/** Shown below a list while the next page is loading, or with a retry button if that failed. */
export function NextPageRow({ isLoadingNextPage, hasNextPageFailed, retry }: NextPageRowProps) {
  const { explore, common } = CurrentLanguage.Language;
  if (isLoadingNextPage) {
    return (
      <LoadingMask
        size={IndicatorSize.SMALL}
        text={explore.fetchingView.loadingSearchResult}
        style={styles.next}
      />
    );
  }
  if (!hasNextPageFailed) return null;
  return (
    <View style={styles.next}>
      <AppText type={TextType.SNORMAL} style={styles.failure}>
        {explore.failedFetchingSearchResults}
      </AppText>
      <AppButton buttonNeutral title={common.tryAgainText} onPress={retry} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  emptyText: { marginTop: 20 },
  band: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 16,
    backgroundColor: Theme.PALEGREYTWO,
  },
  next: { flex: 0, alignItems: 'center', gap: 8, padding: 8, backgroundColor: Theme.BACKGROUNDCOLOR },
  failure: { textAlign: 'center' },
});
