import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import {
  navigateModuleItemToModule,
  navigateToModule,
  navigateToModuleDetailsView,
} from '../../../shell/navigation/NavigationHelper';

function openInPlayer(module: LearnerModule, navigation: any) {
  const { moduleId, moduleType, name, moduleImageUrl, hostedModuleInfo, moocPartnerId } = module;
  navigateToModule({
    moduleDetails: {
      moduleId,
      moduleType,
      moduleName: name,
      moduleImageUrl,
      hostedModuleInfo,
      moocPartnerId,
    },
    navigationProps: navigation,
  });
}

/** Takes the learner to where a module of the to-do list goes on. */
export function openTodoModule(module: LearnerModule, navigation: any) {
  if (module.isClassRoomModule()) {
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  } else if (module.isMOOCModule() && module.hostedModuleInfo) openInPlayer(module, navigation);
  else if (!module.isSelfPaced()) navigateModuleItemToModule(module, navigation);
  else if (module.isThisModuleMobileCompatible()) openInPlayer(module, navigation);
  else Module.showModuleNotCompatibleAlert(undefined, CurrentLanguage.Language.common.okayText);
}
