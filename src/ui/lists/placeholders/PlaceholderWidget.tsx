import { type ComponentType, Fragment, memo } from 'react';
import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { progressProps } from '../../progressProps';
import { DashboardWidgetHeaderView } from '../DashboardWidgetHeaderView';
import { AppTextPlaceholder } from './AppTextPlaceholder';
import { BuzzCommentPlaceholder } from './BuzzCommentPlaceholder';
import { BuzzItemViewPlaceholder } from './BuzzItemViewPlaceholder';
import { CoachingPlaceholder } from './CoachingPlaceholder';
import { CompletedModuleItemPlaceholder } from './CompletedModuleItemPlaceholder';
import { ExploreSearchViewPlaceholder } from './ExploreSearchViewPlaceholder';
import { JourneyItemPlaceholder } from './JourneyItemPlaceholder';
import { LeaderBoardLogsPlaceHolder } from './LeaderBoardLogsPlaceHolder';
import { LearnerSummaryItemPlaceholder } from './LearnerSummaryItemPlaceholder';
import { ModuleItemPlaceholder, STRIP_CARD_WIDTH } from './ModuleItemPlaceholder';
import { NotificationItemPlaceholder } from './NotificationItemPlaceholder';
import { PendingSurveyItemPlaceholder } from './PendingSurveyItemPlaceholder';
import { PlaceholderWidgetKeys } from './PlaceholderWidgetKeys';
import { placeholderTitle } from './placeholderTitle';
import { ReporteeAnalyticsItemPlaceholder } from './ReporteeAnalyticsItemPlaceholder';
import { RestingContext } from './RestingContext';
import { TeamViewPlaceholder } from './TeamViewPlaceholder';

interface Kind {
  Item: ComponentType<any>;
  isSingleColumn?: boolean;
}

const kinds: Record<string, Kind> = {
  [DashboardWidgetKeys.MY_TEAMS]: { Item: TeamViewPlaceholder },
  [DashboardWidgetKeys.JOURNEY]: { Item: JourneyItemPlaceholder },
  [DashboardWidgetKeys.TODO]: { Item: ModuleItemPlaceholder, isSingleColumn: true },
  [DashboardWidgetKeys.CUSTOM_TODO]: { Item: ModuleItemPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.NOTIFICATION]: { Item: NotificationItemPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.BUZZ]: { Item: BuzzItemViewPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.BUZZ_COMMENT]: { Item: BuzzCommentPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.APP_TEXT]: { Item: AppTextPlaceholder },
  [PlaceholderWidgetKeys.COMPLETED_MODULES]: { Item: CompletedModuleItemPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.PENDING_SURVEYS]: { Item: PendingSurveyItemPlaceholder, isSingleColumn: true },
  [PlaceholderWidgetKeys.MY_PEOPLE_ANALYTICS]: {
    Item: ReporteeAnalyticsItemPlaceholder,
    isSingleColumn: true,
  },
  [PlaceholderWidgetKeys.EXPLORE_SEARCH_VIEW]: { Item: ExploreSearchViewPlaceholder },
  [PlaceholderWidgetKeys.LEARNING_PROGRESS]: { Item: LearnerSummaryItemPlaceholder },
  [PlaceholderWidgetKeys.LEADER_BOARD_LOGS]: { Item: LeaderBoardLogsPlaceHolder, isSingleColumn: true },
  [PlaceholderWidgetKeys.COACHING]: { Item: CoachingPlaceholder },
};

const moduleCards: Kind = { Item: ModuleItemPlaceholder };

interface PlaceholderWidgetProps {
  /** One of `PlaceholderWidgetKeys` or `DashboardWidgetKeys`; others show module cards. */
  widgetKey?: string;
  numberOfItems?: number;
  horizontal?: boolean;
  numberOfColumns?: number;
  showHeaderTitle?: boolean;
  title?: string;
  backgroundColor?: string;
  /** For use after a failure: the same shapes without motion, because nothing is loading. */
  isResting?: boolean;
  /** Without motion, but still announced as loading: for rows that load later. */
  isStill?: boolean;
}

/** Grey shapes of the rows that are still loading. */
export const PlaceholderWidget = memo(function PlaceholderWidget({
  widgetKey = '',
  numberOfItems = 4,
  horizontal = true,
  numberOfColumns = 1,
  showHeaderTitle = false,
  title,
  backgroundColor = CurrentTheme.Theme.BACKGROUNDCOLOR,
  isResting = false,
  isStill = isResting,
}: PlaceholderWidgetProps) {
  const { Item, isSingleColumn = false } = kinds[widgetKey] ?? moduleCards;
  const isNotification = widgetKey === PlaceholderWidgetKeys.NOTIFICATION;
  const automaticColumns = isSingleColumn ? 1 : 2;
  const columns = numberOfColumns === 1 ? automaticColumns : numberOfColumns;
  const isCardStrip = horizontal && Item === ModuleItemPlaceholder;
  // Cards beyond the edge of the window are left out.
  const count = isCardStrip
    ? Math.min(numberOfItems, Math.ceil(windowSize.width / STRIP_CARD_WIDTH))
    : numberOfItems;
  const perRow = horizontal ? count : columns;
  const rows = Array.from({ length: Math.ceil(count / perRow) }, (_, row) =>
    Array.from({ length: Math.min(perRow, count - row * perRow) }, (_, index) => row * perRow + index),
  );
  return (
    <View
      style={[
        styles.container,
        !isNotification && styles.inset,
        horizontal && styles.strip,
        { backgroundColor },
      ]}
      {...(!isResting && progressProps())}
    >
      {showHeaderTitle && (
        <DashboardWidgetHeaderView
          title={title || placeholderTitle(widgetKey)}
          count={0}
          showRightSideButton={false}
          containerStyle={[styles.header, horizontal && styles.stripHeader]}
        />
      )}
      <RestingContext value={isStill}>
        {rows.map((items, row) => (
          <Fragment key={row}>
            {isNotification && row > 0 && <View style={styles.separator} />}
            <View aria-hidden={isResting} style={[perRow > 1 && styles.row, isCardStrip && styles.cards]}>
              {items.map((index) => (
                <Item
                  key={index}
                  horizontal={horizontal}
                  widgetKey={widgetKey}
                  numberOfColumns={horizontal ? numberOfColumns : columns}
                />
              ))}
            </View>
          </Fragment>
        ))}
      </RestingContext>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  container: { flexGrow: 1, flexShrink: 1, paddingBottom: 5, overflow: 'hidden' },
  inset: { paddingHorizontal: 10, gap: 8 },
  header: { paddingVertical: 0, marginTop: 5, marginStart: -10 },
  row: { flexDirection: 'row', gap: 8 },
  // The same padding as in the dashboard's strips, so that the cards appear in the same place.
  strip: { paddingHorizontal: 16 },
  stripHeader: { marginStart: -16 },
  // The cards themselves have space between them.
  cards: { gap: 0 },
  separator: { height: 1, width: '100%', backgroundColor: Theme.NOTIFICATIONBORDER },
});
