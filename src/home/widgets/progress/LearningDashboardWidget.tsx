import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { useWalletBalance } from '../../../profile/useWalletBalance';
import { AppText, TextType } from '../../../ui/AppText';
import { ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { cardRow } from '../../../ui/lists/cardRow';
import { DashboardWidgetHeaderView } from '../../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { Bar } from '../../../ui/lists/placeholders/Bar';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { AppImage } from '../../../ui/pictures/AppImage';
import { progressProps } from '../../../ui/progressProps';
import { Touchable } from '../../../ui/Touchable';
import type { DashboardItem } from '../../dashboard/DashboardCollapsibleView';
import { type ProgressElement, progressId } from './automationIds';
import { FailedTiles } from './FailedTiles';
import { LearningCompletionRatio } from './LearningCompletionRatio';
import { LearningDashboardWidgetRowItem } from './LearningDashboardWidgetRowItem';
import { _getDateRangeFromValue, _getQuarterOptionsForRadio, type TimeRange } from './learningPeriods';
import { type DateOption, PeriodFilterModal } from './PeriodFilterModal';
import { RefreshCacheBanner } from './RefreshCacheBanner';
import { REFRESH_PAUSE, type RefreshCacheHandle, RefreshCacheWrapper } from './RefreshCacheWrapper';
import { splitTiles } from './splitTiles';
import { TILE_ROW_HEIGHT, tileStyles } from './tileStyles';
import { useCoolDown } from './useCoolDown';
import { useLearningStatistics } from './useLearningStatistics';
import { useSideData } from './useSideData';

interface LearningDashboardWidgetProps {
  navigation: Navigation;
  title?: string;
  /** The dashboard's to-do widget, which the ring opens as a screen of its own. */
  todo?: DashboardItem['todo'];
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

const allTime = { fromTimePeriod: '', toTimePeriod: '' };

const TilePlaceholder = ({ name }: { name: ProgressElement }) => (
  <View {...progressId(name)} style={styles.placeholder}>
    <PlaceholderWidget widgetKey={PlaceholderWidgetKeys.LEARNING_PROGRESS} horizontal numberOfItems={6} />
  </View>
);

const AwaitedTile = () => (
  <View {...progressProps()} style={[tileStyles.tile, styles.awaited]}>
    <Bar width={60} height={30} />
    <Bar width={90} height={16} />
  </View>
);

const TileRow = ({ name, children }: { name: ProgressElement; children: ReactNode }) => (
  <ScrollView horizontal {...cardRow} contentContainerStyle={tileStyles.row} {...progressId(name)}>
    {children}
  </ScrollView>
);

/** The periods to choose from, with the applied one marked. */
function getDateOptions(period: TimeRange | null): DateOption[] {
  const start = (period ?? allTime).fromTimePeriod;
  return _getQuarterOptionsForRadio().map((option) => ({
    ...option,
    isSelected: _getDateRangeFromValue(option.value).fromTimePeriod === start,
  }));
}

/**
 * The learner's progress in numbers: first the learning statistics of the chosen period, then everything
 * else.
 */
export function LearningDashboardWidget(props: LearningDashboardWidgetProps) {
  const { navigation, todo, generateAutomationId } = props;
  const statistics = useLearningStatistics(props.logInfo);
  const { learningProgress, learningState, period } = statistics;
  const sideData = useSideData(statistics.round, statistics.isLoaded);
  const [dateOptions, setDateOptions] = useState(() => getDateOptions(null));
  const modal = useRef<ModalBoxHandle>(null);
  const refresh = useRef<RefreshCacheHandle>(null);
  const coolDown = useCoolDown(REFRESH_PAUSE);

  const { drawer, common, module } = CurrentLanguage.Language;
  const title = fillTerms(props.title || drawer.yourLearningDashboard);
  const isCached = AppHelper.getAppUser().isApiResponseCachingEnabled();
  const { walletBalance, refresh: refreshBalance } = useWalletBalance();
  // The wallet's balance changes when the learner completes or leaves a module.
  useAppEvent('refreshLearningProgressWidget', () => {
    if (ApplicationSettingsHelper.hasLearningWallet) void refreshBalance();
  });
  const data = { ...sideData, learningProgress, walletBalance };
  const { learningStatistics, additionalStatistics, isWaiting } = splitTiles(data);

  const openFilter = () => {
    setDateOptions(getDateOptions(period));
    modal.current?.open();
  };
  const handleApplyFilter = () => {
    const chosen = dateOptions.find(({ isSelected }) => isSelected);
    statistics.applyPeriod(_getDateRangeFromValue(chosen?.value));
    modal.current?.close();
  };
  const handleRefreshPress = () =>
    coolDown.isRunning ? refresh.current?.showTooltip() : refresh.current?.modalRef.current?.open();
  const drawTiles = (tiles: typeof learningStatistics) =>
    tiles.map((item) => (
      <LearningDashboardWidgetRowItem
        key={item.key}
        item={item}
        {...data}
        period={period ?? allTime}
        navigation={navigation}
        generateAutomationId={generateAutomationId}
      />
    ));

  const draw = (content: ReactNode, buttons?: ReactNode) => (
    <View style={styles.widget}>
      <View {...progressId('header')} style={styles.header}>
        <DashboardWidgetHeaderView
          title={title}
          showCount={false}
          showRightSideButton={false}
          containerStyle={styles.titleArea}
          id={ComponentType.LEARNING_DASHBOARD_WIDGET}
          generateAutomationId={generateAutomationId}
        />
        {buttons}
      </View>
      {isCached && statistics.loadingState !== LoadingState.OFFLINE_NOT_AVAILABLE && <RefreshCacheBanner />}
      {content}
    </View>
  );
  const heading = (text: string, id?: object) => (
    <AppText type={TextType.SSEMIBOLD} numberOfLines={2} {...id} style={styles.heading}>
      {text}
    </AppText>
  );
  const appliedPeriod =
    period?.fromTimePeriod && getDateOptions(period).find(({ isSelected }) => isSelected)?.label;
  const drawRows = (learningRow: ReactNode, additionalRow: ReactNode) => (
    <>
      {heading(
        appliedPeriod ? `${module.learingStatistics} · ${appliedPeriod}` : module.learingStatistics,
        progressId('learningHeading'),
      )}
      {learningRow}
      {heading(module.additionalStatistics)}
      {additionalRow}
    </>
  );

  const showLearningRow = () => {
    if (learningState === LoadingState.FETCHING) return <TilePlaceholder name="filterPlaceholder" />;
    if (learningState === LoadingState.OFFLINE_NOT_AVAILABLE) return <FailedTiles retry={statistics.retry} />;
    return (
      <TileRow name="learningList">
        {learningProgress.completionRatio !== undefined && (
          <View {...progressId('completionRing')} style={styles.ring}>
            <LearningCompletionRatio
              todo={todo}
              navigation={navigation}
              title={common.completedText}
              completionRatio={learningProgress.completionRatio}
              generateAutomationId={generateAutomationId}
            />
          </View>
        )}
        {drawTiles(learningStatistics)}
      </TileRow>
    );
  };

  return (
    <DataFetchAndDisplayPattern
      loadingState={statistics.loadingState}
      showFetchingMessage={() =>
        draw(
          drawRows(
            <TilePlaceholder name="learningPlaceholder" />,
            <TilePlaceholder name="additionalPlaceholder" />,
          ),
        )
      }
      showOfflineNotAvailableMessage={() => draw(<FailedTiles retry={statistics.retry} />)}
      showEmptyData={() => null}
      showData={() =>
        draw(
          <>
            {drawRows(
              showLearningRow(),
              <TileRow name="additionalList">
                {drawTiles(additionalStatistics)}
                {isWaiting && <AwaitedTile />}
              </TileRow>,
            )}
            <PeriodFilterModal
              modalRef={modal}
              dateOptions={dateOptions}
              onChange={setDateOptions}
              onApply={handleApplyFilter}
              onClose={() => modal.current?.close()}
            />
          </>,
          <>
            {isCached && (
              <RefreshCacheWrapper
                ref={refresh}
                isDisabled={coolDown.isRunning}
                onRefreshPress={handleRefreshPress}
                onRefreshConfirmed={coolDown.start}
              />
            )}
            <Touchable onPress={openFilter} {...progressId('filterButton')} style={styles.filter}>
              <AppImage
                fontIcon
                renderOnlyIcon
                source={ImageAssets.filterBox}
                size={18}
                tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
                {...progressId('filterGlyph')}
              />
              <AppText type={TextType.SSEMIBOLD} {...progressId('filterLabel')} style={styles.filterText}>
                {common.filterTitle}
              </AppText>
            </Touchable>
          </>,
        )
      }
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  placeholder: { height: TILE_ROW_HEIGHT },
  awaited: { gap: 12 },
  ring: { flexDirection: 'row' },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  titleArea: { flex: 1, width: 'auto' },
  filter: { flexDirection: 'row', alignItems: 'center', height: 44, paddingStart: 8, paddingEnd: 16, gap: 6 },
  filterText: { color: Theme.PRIMARYCOLOR },
  heading: { marginTop: 4, marginHorizontal: 16, color: Theme.TEXTCOLORTWO },
});
