import { getFocusedRouteNameFromRoute } from '@react-navigation/native';
import type { StackNavigationOptions } from '@react-navigation/stack';
import { AppHelper } from '../core/AppHelper';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { HomeScreenHeader } from './header/HomeScreenHeader';

/** The header over the main tabs, titled after the current tab. The dashboard draws its own header. */
export function homeHeader({ navigation, route }: ScreenProps): StackNavigationOptions {
  const tab = getFocusedRouteNameFromRoute(route) ?? RouteNames.HOME_TAB_TRIGGER;
  const isDashboard = tab === RouteNames.HOME_TAB_TRIGGER && ApplicationSettingsHelper.isDashboardView;
  return {
    header: () => <HomeScreenHeader key={tab} routeName={tab} navigation={navigation} route={route} />,
    headerShown: !AppHelper.isGepleirt() && route.params?.hideHeader !== true && !isDashboard,
    animationTypeForReplace: 'pop',
  };
}
