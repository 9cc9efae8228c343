import type { ScreenProps } from '../../shell/registry';
import { JourneyTabView } from './JourneyTabView';
import { JourneyWidget } from './JourneyWidget';

/** Where a landing page leads: the whole list, or the widget alone. */
export const JourneyWidgetView = (props: ScreenProps<'JOURNEY_WIDGET_VIEW'>) =>
  props.route.params?.isJourneyListLanding ? (
    <JourneyTabView {...props} />
  ) : (
    <JourneyWidget navigation={props.navigation} />
  );
