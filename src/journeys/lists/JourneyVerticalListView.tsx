import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { deviceInfo } from '../../platform/device';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import { List } from '../../ui/lists/List';
import type { Journey } from '../Journey';
import { EnrollmentType } from '../journeyTypes';
import { CollapsibleFloatingButton } from './CollapsibleFloatingButton';
import { JourneyFilterComponent } from './JourneyFilterComponent';
import { JourneyVerticalListItem } from './JourneyVerticalListItem';
import {
  type Chosen,
  filterAndSort,
  journeyFilterOptions,
  readChosen,
  selfEnrollableJourneyFilterCount,
  standardJourneySortOptions,
  withChosen,
} from './journeyFilter';
import { openJourney } from './openJourney';
import { PillTabs } from './PillTabs';
import { useCopyHint } from './useCopyHint';
import { useExploreJourneys } from './useExploreJourneys';

interface JourneyVerticalListViewProps {
  navigation: Navigation;
  journeys: Journey[];
  isStandardJourney: boolean;
  /** True if there are journeys that the learner may join. */
  isSelfEnrolAvailable: boolean;
  /** True while a search hides some journeys: an empty list then says that nothing was found. */
  isNarrowed: boolean;
  refresh: () => void;
  isRefreshing: boolean;
}

const isSelfEnrolled = ({ enrollmentType }: Journey) => enrollmentType === EnrollmentType.SELF_ENROLLABLE;

function getEmptyDataViewText(isStandardJourney: boolean, isMandatory: boolean): string {
  const { emptyView } = CurrentLanguage.Language.journey;
  if (!isStandardJourney) return fillTerms(emptyView.noPersonalizedJourneys);
  return fillTerms(isMandatory ? emptyView.noMandatoryJourneys : emptyView.noSelfEnrollableJourneys);
}

/** The learner's standard or adaptive journeys; standard ones on two tabs, mandatory and self-enrolled. */
export function JourneyVerticalListView(props: JourneyVerticalListViewProps) {
  const { navigation, journeys, isStandardJourney, isSelfEnrolAvailable, refresh, isRefreshing } = props;
  const [chosen, setChosen] = useState<Chosen>({});
  const [sortKey, setSortKey] = useState(1);
  const [tab, setTab] = useState(0);
  const [isCollapsed, setCollapsed] = useState(true);
  const lastOffset = useRef(0);
  const hint = useCopyHint();
  const { explore, isSearching, box } = useExploreJourneys(navigation);
  const categories = withChosen(journeyFilterOptions(journeys), chosen);
  // An option that no journey has any more is not offered, so it must not hide the others.
  const applied = readChosen(categories);
  const isNarrowed = props.isNarrowed || (isStandardJourney && selfEnrollableJourneyFilterCount(applied) > 0);

  // Browsers report no drags.
  const handleBrowserScroll = ({ nativeEvent }: { nativeEvent: { contentOffset: { y: number } } }) => {
    const { y } = nativeEvent.contentOffset;
    if (y !== lastOffset.current) setCollapsed(lastOffset.current > y);
    lastOffset.current = y;
  };

  const renderJourneyListView = (items: Journey[], isMandatory: boolean) => (
    <View style={styles.fill}>
      {items.length === 0 ? (
        <ListEmptyView
          icon={SvgAssets.journeyExploreSkillView}
          text={
            isNarrowed
              ? CurrentLanguage.Language.common.emptyView.noResultFound
              : getEmptyDataViewText(isStandardJourney, isMandatory)
          }
        />
      ) : (
        <List
          items={items}
          keyExtractor={({ journeyId }) => String(journeyId)}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.rows}
          refresh={refresh}
          isRefreshing={isRefreshing}
          onScrollBeginDrag={({ nativeEvent }) =>
            setCollapsed(lastOffset.current > nativeEvent.contentOffset.y)
          }
          onScrollEndDrag={({ nativeEvent }) => {
            lastOffset.current = nativeEvent.contentOffset.y;
          }}
          onScroll={deviceInfo.isBrowser ? handleBrowserScroll : undefined}
          renderItem={({ item, index }) => (
            <JourneyVerticalListItem
              journey={item}
              isStandardJourney={isStandardJourney}
              hint={index === 0 ? hint : undefined}
              onPress={() => openJourney(navigation, item)}
            />
          )}
        />
      )}
      {isStandardJourney && isSelfEnrolAvailable && (
        <CollapsibleFloatingButton
          source={ImageAssets.addSVG}
          title={CurrentLanguage.Language.explore.title}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
          shouldCollapse={isCollapsed}
          isWaiting={isSearching}
          onPress={explore}
        />
      )}
    </View>
  );

  if (!hint.isKnown) return null;
  if (!isStandardJourney) return renderJourneyListView(journeys, false);

  const sorts = standardJourneySortOptions();
  const sort = sorts.find(({ key }) => key === sortKey) ?? sorts[0];
  const shown = filterAndSort(journeys, applied, sort);
  const hasTabs = isSelfEnrolAvailable || journeys.some(isSelfEnrolled);
  const { journey: texts } = CurrentLanguage.Language;
  return (
    <View style={styles.fill}>
      {hasTabs && <PillTabs labels={[texts.mandatory, texts.selfEnrolled]} active={tab} onChange={setTab} />}
      {hasTabs && tab === 1
        ? renderJourneyListView(shown.filter(isSelfEnrolled), false)
        : renderJourneyListView(
            shown.filter((journey) => !isSelfEnrolled(journey)),
            true,
          )}
      <JourneyFilterComponent
        categories={categories}
        chosen={chosen}
        onFilter={setChosen}
        sorts={sorts}
        sort={sort}
        onSort={setSortKey}
      />
      {box}
    </View>
  );
}

const styles = AppStyleSheet.create({
  fill: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  rows: { paddingBottom: 100 },
});
