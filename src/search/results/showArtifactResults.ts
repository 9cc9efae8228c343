import { TabActions } from '@react-navigation/native';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';

/**
 * Where no module was found, content items may have been: their tab comes to the front, if there is one, and the
 * search stays beneath what was opened meanwhile.
 */
export function showArtifactResults(navigation: Navigation) {
  const name = RouteNames.SEARCH_ARTIFACT_VIEW;
  const hasTab = navigation.getState?.()?.routeNames?.includes(name);
  if (hasTab && ApplicationSettingsHelper.isArtifactModuleConfigEnable)
    navigation.dispatch(TabActions.jumpTo(name));
}
