import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { isUnavailable } from '../../core/requests/isUnavailable';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppEmptyDataView } from '../EmptyDataView';
import { LoadingMask } from '../LoadingMask';
import { AppRefreshControl } from './AppRefreshControl';
import { LoadingState } from './LoadingState';
import { ScrollView } from './ScrollView';
import { useRetryOnReturn } from './useRetryOnReturn';

export { LoadingState };

interface LoadFailureViewProps {
  retry?: () => void;
  /** What the load failed with. If the server has refused for good, the view says so. */
  error?: unknown;
}

/** Shown instead of content that could not be loaded. */
export function LoadFailureView({ retry, error }: LoadFailureViewProps) {
  const { common, loadingMask } = CurrentLanguage.Language;
  const { notAvailable, somethingIsBroken } = common.emptyView;
  const isForGood = isUnavailable(error);
  const isOnline = useRetryOnReturn(isForGood ? undefined : retry);
  const onlineText = isForGood ? notAvailable : somethingIsBroken;
  const text = isOnline ? onlineText : loadingMask.offlineNotAvailable;
  return (
    <AppEmptyDataView
      isSVG
      showRetryButton={Boolean(retry) && !isForGood}
      onPressRetryButton={retry}
      icon={SvgAssets.pugVIEW}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={text}
    />
  );
}

interface DataFetchAndDisplayPatternProps {
  /** Any other value shows nothing. */
  loadingState: LoadingState | null | undefined;
  showData: () => ReactNode;
  showFetchingMessage?: () => ReactNode;
  showEmptyData?: () => ReactNode;
  showOfflineNotAvailableMessage?: () => ReactNode;
  /** Asks again after a failure; without it the failure view has no button. */
  retry?: () => void;
  /**
   * The error of the load: if the server has refused for good, there is no retry button. The tabs of the home
   * do not pass it, because they stay open, and a server that is being updated refuses only for a while.
   */
  error?: unknown;
  /**
   * Lets the user pull down an empty view to refresh it. Strips do not need it in a page that refreshes them.
   */
  refresh?: () => void;
  isRefreshing?: boolean;
}

/** Lets the user pull down the view, since there may be content by now. */
const refreshable = (view: ReactNode, refresh: (() => void) | undefined, isRefreshing: boolean) =>
  refresh && view ? (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.empty}
      refreshControl={<AppRefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
    >
      {view}
    </ScrollView>
  ) : (
    view
  );

/**
 * Shows the one view that fits the state of a load. Takes what the load hooks return:
 * `<DataFetchAndDisplayPattern {...load} showData={() => …} />`.
 */
export function DataFetchAndDisplayPattern({
  loadingState,
  showData,
  showFetchingMessage = () => <LoadingMask />,
  showEmptyData = () => <AppEmptyDataView />,
  retry,
  error,
  refresh,
  isRefreshing = false,
  showOfflineNotAvailableMessage = () => {
    const view = <LoadFailureView retry={retry} error={error} />;
    // This failure has no retry button, so the user can pull down the view instead.
    return isUnavailable(error) ? refreshable(view, refresh, isRefreshing) : view;
  },
}: DataFetchAndDisplayPatternProps) {
  switch (loadingState) {
    case LoadingState.FETCHING:
      return showFetchingMessage();
    case LoadingState.FETCHED_BUT_EMPTY:
      return refreshable(showEmptyData(), refresh, isRefreshing);
    case LoadingState.FETCHED_AND_AVAILABLE:
      return showData();
    case LoadingState.OFFLINE_NOT_AVAILABLE:
      return showOfflineNotAvailableMessage();
    default:
      return null;
  }
}

const styles = StyleSheet.create({ empty: { flexGrow: 1 } });
