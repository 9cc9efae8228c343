import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import {
  navigateModuleItemToModule,
  navigateToModuleDetailsView,
} from '../../../shell/navigation/NavigationHelper';

/** Opens a module of the to-do list on the page where the learner can continue. */
export function openTodoModule(module: LearnerModule, navigation: Navigation) {
  if (module.isClassRoomModule()) {
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  } else if (!module.isSelfPaced() || module.isThisModuleMobileCompatible()) {
    navigateModuleItemToModule(module, navigation);
  } else Module.showModuleNotCompatibleAlert(undefined, CurrentLanguage.Language.common.okayText);
}
