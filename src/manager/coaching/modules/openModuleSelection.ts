import type { Navigation } from '../../../core/Navigation';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { openOverOwnScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { PickedModule } from './pickedModules';

/** Opens the screen on which a coach picks modules. `modulesList` has those picked already. */
export function openModuleSelection(
  navigation: Navigation,
  modulesList: PickedModule[],
  setModulesList: (modules: PickedModule[]) => void,
) {
  const isNewSearchEnabled = Boolean(ApplicationSettingsHelper.isLumettaSearchEnabled);
  openOverOwnScreen(navigation, RouteNames.MODULE_SELECTION_SCREEN, {
    isNewSearchEnabled,
    canShowSortIcon: isNewSearchEnabled,
    // The options of this filter stay in the server's order, newest first.
    filterUnsortedOptions: isNewSearchEnabled ? ['published_on'] : [],
    modulesList,
    setModulesList,
  });
}
