import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import {
  navigateModuleItemToModule,
  navigateToModuleDetailsView,
} from '../../../shell/navigation/NavigationHelper';

/** Takes the learner to the module itself, as far as it opens here and now. */
export function openPendingModule(module: LearnerModule, navigation: Navigation, onGoBack: () => void) {
  if (module.isSelfPaced() && !module.isThisModuleMobileCompatible()) {
    Module.showModuleNotCompatibleAlert(undefined, CurrentLanguage.Language.common.okayText);
  } else if (module.isClassRoomModule() && module.isInWaitlist) {
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  } else navigateModuleItemToModule(module, navigation, onGoBack);
}
