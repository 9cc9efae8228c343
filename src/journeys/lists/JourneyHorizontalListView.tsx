import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { CardGrid } from '../../ui/cards/CardGrid';
import { CardStrip, type StripHandle } from '../../ui/cards/CardStrip';
import { gridColumns } from '../../ui/cards/gridColumns';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { RetryOverlay } from '../../ui/lists/RetryOverlay';
import type { Journey } from '../Journey';
import { CompletionStatus } from '../journeyTypes';
import { JourneyHorizontalListItem } from './JourneyHorizontalListItem';
import { ExploreNewJourneysTile, StartNewJourneyTile } from './JourneyTiles';
import { openJourney } from './openJourney';
import { useJourneys } from './useJourneys';

/** The unfinished journeys, newest first; those without a date come before all others. */
export const pendingJourneys = (journeys: Journey[]): Journey[] =>
  journeys
    .filter(({ journeyStatus }) => journeyStatus !== CompletionStatus.COMPLETED)
    .sort((first, second) => {
      const [one, other] = [first, second].map(({ publishedOn }) => publishedOn ?? '\uffff');
      return one === other ? 0 : one < other ? 1 : -1;
    });

interface JourneyStripProps {
  navigation: Navigation;
  load: ReturnType<typeof useJourneys>;
  horizontal: boolean;
  /** Opens the journeys that the learner may join; absent when there are none. */
  explore?: () => void;
  isSearching?: boolean;
  generateAutomationId?: GenerateAutomationId;
  onRendered?: (rendered: { listRef?: StripHandle | null }) => void;
}

/** The learner's unfinished journeys. */
export function JourneyStrip(props: JourneyStripProps) {
  const { navigation, load, horizontal, explore, isSearching = false } = props;
  const journeys = pendingJourneys(load.data ?? []);

  const placeholders = (isResting = false) => (
    <PlaceholderWidget
      widgetKey={DashboardWidgetKeys.JOURNEY}
      horizontal={horizontal}
      numberOfItems={horizontal ? 4 : gridColumns() * 4}
      numberOfColumns={gridColumns()}
      isResting={isResting}
    />
  );
  const card = (journey: Journey, index: number) => (
    <JourneyHorizontalListItem
      key={journey.journeyId}
      horizontal={horizontal}
      journey={journey}
      index={index}
      onPress={() => openJourney(navigation, journey)}
    />
  );
  const nothingPending = () =>
    explore ? (
      <StartNewJourneyTile tileOnPress={explore} isSearching={isSearching} />
    ) : (
      <AppEmptyDataView
        fontIcon
        icon={ImageAssets.journey}
        size={40}
        tintColor={CurrentTheme.Theme.TEXTCOLORFOUR}
        text={fillTerms(CurrentLanguage.Language.journey.emptyView.noPendingJourneys)}
      />
    );
  const exploreTile = explore && (
    <ExploreNewJourneysTile key="explore" tileOnPress={explore} isSearching={isSearching} />
  );
  const show = () => {
    if (journeys.length === 0) return nothingPending();
    return horizontal ? (
      <View {...automationProps(props.generateAutomationId?.('1706074520080', ComponentType.LIST))}>
        <CardStrip
          contentStyle={widgetStripStyle}
          onRendered={props.onRendered}
          cards={[
            ...(exploreTile ? [exploreTile] : []),
            ...journeys.map(card),
            // The tile comes late, and moves the journey that somebody is about to press.
            ...(exploreTile ? [<DoubleTapShield key="shield" />] : []),
          ]}
        />
      </View>
    ) : (
      <CardGrid
        items={journeys}
        keyExtractor={({ journeyId }) => String(journeyId)}
        renderCard={(journey) => card(journey, journeys.indexOf(journey))}
        numberOfColumns={gridColumns()}
        isRefreshing={load.isRefreshing}
        refresh={load.refresh}
      />
    );
  };
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={horizontal ? undefined : load.refresh}
      showFetchingMessage={() => placeholders()}
      showOfflineNotAvailableMessage={() =>
        horizontal ? (
          <View>
            {placeholders(true)}
            <RetryOverlay retry={load.retry} />
          </View>
        ) : (
          <LoadFailureView retry={load.retry} />
        )
      }
      showEmptyData={nothingPending}
      showData={show}
    />
  );
}

/** The learner's unfinished journeys as a full page. */
export function JourneyHorizontalListView({ navigation }: { navigation: Navigation }) {
  const load = useJourneys('strip');
  return <JourneyStrip navigation={navigation} load={load} horizontal={false} />;
}
