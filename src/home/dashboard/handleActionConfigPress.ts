import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { Navigation } from '../../core/Navigation';
import { Utilities } from '../../core/utilities/Utilities';
import { openSearch } from '../../search/openSearch';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ParamsOfName } from '../../shell/routes';
import { AppBrowserHelper } from '../../ui/AppBrowserHelper';
import { openLink } from '../../ui/openLink';
import { openSystemAddress } from '../../ui/openSystemAddress';
import { type EnrolledModule, openModuleFromModuleData } from './openModuleFromModuleData';

/** What a button or banner of the organisation opens: the first target that is set. */
export interface ActionConfig {
  moduleId?: number;
  journeyId?: number;
  buzzId?: number;
  programId?: number;
  searchString?: string;
  skillId?: number;
  androidUrl?: string;
  iosUrl?: string;
  openInWebView?: boolean;
  openInAppBrowser?: boolean;
  openInCustomTab?: boolean;
}

interface ActionOptions {
  navigation: Navigation;
  modules?: EnrolledModule[];
  /** Makes the details screen load the module by its id, which is all that the action has. */
  isFromNotification?: boolean;
}

function openAddress(config: ActionConfig, navigation: Navigation) {
  const address = PlatformHelper.isAndroid() ? config.androidUrl : config.iosUrl;
  if (!address || openSystemAddress(address)) return;
  const url = Utilities.replaceUrlParameters(address);
  if (config.openInWebView) {
    navigateToScreen(navigation, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url });
  } else if (config.openInAppBrowser || config.openInCustomTab) void AppBrowserHelper.openUrl(url);
  else void openLink(url);
}

/** Opens what a button or banner of the organisation leads to. */
export function handleActionConfigPress(
  config: ActionConfig | null | undefined,
  { navigation, modules = [], isFromNotification = true }: ActionOptions,
) {
  if (!config || !navigation) return;
  const { moduleId, journeyId, buzzId, programId, searchString, skillId } = config;
  const go = <Name extends string>(name: Name, params: ParamsOfName<Name>) =>
    navigateToScreen(navigation, name, params);
  if (moduleId) {
    const module = modules.find((one) => one.moduleId === moduleId);
    if (module?.isEnrolled === true) void openModuleFromModuleData(module, navigation);
    else go(RouteNames.MODULE_DETAILS_VIEW, { moduleData: { moduleId }, isFromNotification });
  } else if (journeyId) go(RouteNames.JOURNEY_VIEW, { journeyId });
  else if (buzzId) {
    const buzzDetails = { buzzPostId: buzzId, ...(programId && { programId }), contextId: 0 };
    go(RouteNames.BUZZ_VIEW, { buzzDetails });
  } else if (searchString) openSearch(searchString, navigation, { showAllModules: false });
  else if (skillId) go(RouteNames.SKILL_SCREEN_VIEW, { skillId });
  else openAddress(config, navigation);
}
