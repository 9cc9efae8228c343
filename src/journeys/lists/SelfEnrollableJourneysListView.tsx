import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { urlPart } from '../../core/lib/urlPart';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { getSelfEnrolableJourneys, type JourneySearchReply } from '../requests';
import { ExploreJourneyItem, type JourneySummary } from './ExploreJourneyItem';
import { JourneyFilterComponent } from './JourneyFilterComponent';
import {
  type Chosen,
  parseToFilterFormat,
  selfEnrollableJourneyFilterCount,
  selfEnrollableJourneySortOptions,
  withChosen,
} from './journeyFilter';
import { useEnrolment } from './useEnrolment';

const PAGE_SIZE = 10;
const nothingChosen: Chosen = { skillFilterValue: [], durationFilterValue: [], tagFilterValue: [] };

/** Journeys that the learner may join, page by page. */
export function SelfEnrollableJourneysListView({
  navigation,
  route,
}: ScreenProps<'SELF_ENROLABLE_JOURNEYS_LIST_VIEW'>) {
  const { common, journey, terms } = CurrentLanguage.Language;
  const { searchText } = useHeaderSearch(navigation, {
    title: `${journey.selfEnrollable} ${fillTerms(terms.journeys)}`,
    isSubmitted: true,
  });
  const [chosen, setChosen] = useState(nothingChosen);
  const [sortKey, setSortKey] = useState(1);
  const sorts = selfEnrollableJourneySortOptions();
  const sort = sorts.find(({ key }) => key === sortKey) ?? sorts[0];

  // The previous screen may have loaded the first page already, to see whether there are any journeys.
  const given = useRef<JourneySearchReply | null>(route.params?.selfEnrolableJourneys ?? null);
  const [facets, setFacets] = useState(given.current?.filterfacet);
  // A browser's Forward opens the list again: by then, the learner may have joined some of the journeys.
  useEffect(() => navigation.setParams({ selfEnrolableJourneys: undefined }), [navigation]);
  const list = usePagedList<JourneySummary>({
    key: ['journeysToJoin', searchText, chosen, sortKey],
    pageSize: PAGE_SIZE,
    getId: ({ journeyId }) => journeyId,
    loadPage: async ({ offset }) => {
      const first = given.current;
      given.current = null;
      const search = searchText && `&searchString=${urlPart(searchText)}`;
      const query = `offset=${offset}&limit=${PAGE_SIZE}&sortBy=${sort.sortBy}&order=${sort.order}${search}`;
      const reply = first ?? (await getSelfEnrolableJourneys(`api/journey/search?${query}`, chosen));
      // With a search or a filter, the reply has fewer filter options: keep those of all journeys.
      const isOfAll = !searchText && selfEnrollableJourneyFilterCount(chosen) === 0;
      setFacets((held) => (isOfAll ? reply.filterfacet : (held ?? reply.filterfacet)));
      return { items: (reply.searchResults ?? []) as JourneySummary[], totalCount: reply.totalCount ?? 0 };
    },
  });
  useRefreshEvents(['refreshSelfEnrollableJourneys'], list.refreshInPlace);

  const enrolment = useEnrolment((journeyId) =>
    list.setItems((items) =>
      items.map((item) => (item.journeyId === journeyId ? { ...item, isEnrolled: true } : item)),
    ),
  );

  return (
    <View style={styles.fill}>
      <View style={styles.fill}>
        <DataFetchAndDisplayPattern
          {...list}
          showEmptyData={() => (
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.emptySelfEnrollableJourneyList}
              width={250}
              height={250}
              text={`${common.noResultsFound}.`}
            />
          )}
          showData={() => (
            <List
              {...list}
              keyExtractor={({ journeyId }) => String(journeyId)}
              contentContainerStyle={styles.rows}
              renderItem={({ item }) => (
                <ExploreJourneyItem
                  journey={item}
                  isSending={enrolment.isSending(item.journeyId)}
                  enrollNowOnPress={() => enrolment.ask(item)}
                  journeyOnPress={() =>
                    navigateToScreen(navigation, RouteNames.SELF_ENROLABLE_JOURNEY_ELEMENTS, {
                      journey: { item },
                    })
                  }
                />
              )}
            />
          )}
        />
      </View>
      <JourneyFilterComponent
        categories={withChosen(parseToFilterFormat(facets), chosen)}
        chosen={chosen}
        onFilter={setChosen}
        sorts={sorts}
        sort={sort}
        onSort={setSortKey}
      />
      {enrolment.box}
    </View>
  );
}

const styles = AppStyleSheet.create({
  fill: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  rows: { paddingBottom: 16 },
});
