import type { Navigation } from '../../../core/Navigation';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { openOverOwnScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { PickedModule } from './pickedModules';

/** Has a coach pick modules, with those that are picked already. */
export function openModuleSelection(
  navigation: Navigation,
  modulesList: PickedModule[],
  setModulesList: (modules: PickedModule[]) => void,
) {
  const isNewSearchEnabled = Boolean(ApplicationSettingsHelper.isLumettaSearchEnabled);
  openOverOwnScreen(navigation, RouteNames.MODULE_SELECTION_SCREEN, {
    isNewSearchEnabled,
    canShowSortIcon: isNewSearchEnabled,
    // The server's own order: newest first.
    filterUnsortedOptions: isNewSearchEnabled ? ['published_on'] : [],
    modulesList,
    setModulesList,
  });
}
