import { TabActions } from '@react-navigation/native';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';

/**
 * If a search finds no modules, shows the tab with content items. `jumpTo` only changes the tab: a screen
 * that has been opened since stays in front.
 */
export function showArtifactResults(navigation: Navigation) {
  const name = RouteNames.SEARCH_ARTIFACT_VIEW;
  const hasTab = navigation.getState().routeNames.includes(name);
  if (hasTab && ApplicationSettingsHelper.isArtifactModuleConfigEnable)
    navigation.dispatch(TabActions.jumpTo(name));
}
