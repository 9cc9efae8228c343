import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { useSidePadding } from '../../ui/useSidePadding';
import { JourneyTabView } from './JourneyTabView';
import { JourneyWidget } from './JourneyWidget';

/** The screen that a landing page opens: the whole list of journeys, or the dashboard's widget alone. */
export const JourneyWidgetView = (props: ScreenProps<'JOURNEY_WIDGET_VIEW'>) => (
  <View style={[styles.screen, useSidePadding()]}>
    {props.route.params?.isJourneyListLanding ? (
      <JourneyTabView {...props} />
    ) : (
      <View style={styles.widget}>
        <JourneyWidget navigation={props.navigation} />
      </View>
    )}
  </View>
);

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  widget: { flex: 1, paddingTop: 12 },
});
