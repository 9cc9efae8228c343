import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import {
  navigateModuleItemToModule,
  navigateToModuleDetailsView,
} from '../../../shell/navigation/NavigationHelper';

/** Opens a module, unless it can't be opened on this device or the learner is still on its waitlist. */
export function openPendingModule(module: LearnerModule, navigation: Navigation, onGoBack: () => void) {
  if (module.isSelfPaced() && !module.isThisModuleMobileCompatible()) {
    Module.showModuleNotCompatibleAlert(undefined, CurrentLanguage.Language.common.okayText);
  } else if (module.isClassRoomModule() && module.isInWaitlist) {
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  } else navigateModuleItemToModule(module, navigation, onGoBack);
}
