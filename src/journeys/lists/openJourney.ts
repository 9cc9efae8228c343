import type { Navigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { Journey } from '../Journey';

export const openJourney = (navigation: Navigation, journey: Journey) =>
  navigateToScreen(navigation, RouteNames.JOURNEY_DETAILS_VIEW, { headerTitle: journey.name, journey });
