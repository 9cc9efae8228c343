import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../shell/registry';
import { useBackPress } from '../../ui/useBackPress';
import { AdaptiveJourneyListView } from '../adaptive/AdaptiveJourneyListView';
import { Types } from '../journeyTypes';
import { StandardJourneyListView } from './StandardJourneyListView';

/** One journey of the learner. */
export function JourneyDetailsView({ navigation, route }: ScreenProps<'JOURNEY_DETAILS_VIEW'>) {
  const { journey, isDeepLinking = false } = route.params!;
  useBackPress(() => {
    replaceCurrentScreenWithHomeView(navigation);
    return true;
  }, isDeepLinking);
  return (
    <View style={styles.screen}>
      {journey.journeyType === Types.STANDARD ? (
        <StandardJourneyListView journey={journey} navigation={navigation} />
      ) : (
        <AdaptiveJourneyListView journeyId={journey.journeyId} />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
});
