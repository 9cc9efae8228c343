import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { JourneyTabView } from './JourneyTabView';
import { JourneyWidget } from './JourneyWidget';

/** The screen that a landing page opens: the whole list of journeys, or the dashboard's widget alone. */
export const JourneyWidgetView = (props: ScreenProps<'JOURNEY_WIDGET_VIEW'>) =>
  props.route.params?.isJourneyListLanding ? (
    <JourneyTabView {...props} />
  ) : (
    <View style={styles.screen}>
      <JourneyWidget navigation={props.navigation} />
    </View>
  );

const styles = AppStyleSheet.create({
  screen: { flex: 1, paddingTop: 12, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
