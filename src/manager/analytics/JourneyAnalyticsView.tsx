import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { useLoad } from '../../ui/lists/useLoad';
import { type JourneyReport, PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { AnalyticsList } from './AnalyticsList';
import { JourneyAnalyticsCardItem } from './JourneyAnalyticsCardItem';
import { searchRows } from './reporteeRows';

interface JourneyAnalyticsViewProps {
  /** The navigation of the surrounding screen: this tab shares its header. */
  navigation: Navigation;
  searchText: string;
}

const none: JourneyReport[] = [];

/** The journeys that a manager's people follow. */
export function JourneyAnalyticsView({ navigation, searchText }: JourneyAnalyticsViewProps) {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) navigation.setParams({ canShowDownloadIcon: false, canShowViewAs: false });
  }, [navigation, isFocused]);

  const journeys = useLoad({
    key: ['reporteeJourneys', AppHelper.getAppUser().userId],
    load: PeopleAnalyticsAPIHelper.getJourneyAnalyticsForReportees,
  });
  const rows = journeys.data ?? none;
  const shown = useMemo(
    () => searchRows(rows, searchText, ({ journeyName }) => journeyName),
    [rows, searchText],
  );
  return (
    <View style={styles.page}>
      <AnalyticsList
        {...journeys}
        rows={shown}
        searchText={searchText}
        keyExtractor={({ journeyId }) => String(journeyId)}
        renderItem={(row) => <JourneyAnalyticsCardItem journeyItem={row} navigation={navigation} />}
        placeholderCount={4}
        showNoMatch={() => (
          <AppEmptyDataView text={CurrentLanguage.Language.common.noResultsFound} ctrStyle={styles.empty} />
        )}
        showEmptyData={() => (
          <AppEmptyDataView
            text={fillTerms(CurrentLanguage.Language.peopleAnalytics.alert.journeyErrorMessage)}
            ctrStyle={styles.empty}
          />
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  empty: { paddingVertical: 60 },
});
