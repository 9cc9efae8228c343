import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { useLoad } from '../../ui/lists/useLoad';
import { PeopleAnalyticsAPIHelper } from '../PeopleAnalyticsAPIHelper';
import { AnalyticsList } from './AnalyticsList';
import { JourneyAnalyticsLearnerProgressCardItem } from './JourneyAnalyticsLearnerProgressCardItem';

/** How far a manager's people have come in one journey. */
export function JourneyAnalyticsLearnerProgressView({
  route,
}: ScreenProps<'JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW'>) {
  const { journeyId } = route.params!;
  const learners = useLoad({
    key: ['journeyLearners', journeyId],
    load: () => PeopleAnalyticsAPIHelper.getLearnerAnalytics(journeyId),
  });
  return (
    <View style={styles.page}>
      <AnalyticsList
        {...learners}
        rows={learners.data ?? []}
        keyExtractor={({ userId }) => String(userId)}
        renderItem={(row) => <JourneyAnalyticsLearnerProgressCardItem learnerItem={row} />}
        placeholderCount={4}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
