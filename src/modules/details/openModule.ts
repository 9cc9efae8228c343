import type { Navigation } from '../../core/Navigation';
import { logFailure } from '../../models/logFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import { moduleToOpen } from '../../shell/navigation/moduleToOpen';
import { navigateToModule } from '../../shell/navigation/NavigationHelper';
import type { GivenModule } from '../GivenModule';
import type { OpenedBatch } from './ModuleDetailsViewContext';
import { getLiveModuleInfo, markHostedModuleAsStarted } from './requests';

interface OpenOptions {
  module: LearnerModule;
  /** The module as the previous screen passed it. */
  givenModule: GivenModule;
  navigation: Navigation;
  batch?: OpenedBatch;
  onGoBack: () => void;
}

const { SELFPACED, LIVE, MOOC, CLASSROOM } = LearnerModule.ModuleTypes;

const COMPONENT = 'ModuleDetailsView';

/** Opens a partner's course in place of the module's page, so that Back doesn't lead to that page. */
function openHostedModule({ module, givenModule, navigation }: OpenOptions) {
  const moduleId = Number(givenModule.moocModuleId || module.moocModuleId || givenModule.moduleId);
  markHostedModuleAsStarted(moduleId).catch((failure) => logFailure(COMPONENT, failure));
  navigation.goBack();
  navigateToModule({
    moduleDetails: {
      moduleId,
      moduleType: givenModule.moduleType || module.moduleType,
      moduleName: givenModule.name || module.name,
      moduleImageUrl: givenModule.moduleImageUrl || module.moduleImageUrl,
      hostedModuleInfo: { isHostedModule: true },
    },
    navigationProps: navigation,
  });
}

async function openLiveModule({ module, navigation }: OpenOptions) {
  const info = await getLiveModuleInfo(module.moduleId);
  if (!navigation.isFocused()) return;
  navigateToModule({
    moduleDetails: {
      ...moduleToOpen(module),
      surveyId: module.surveyId,
      isSurveyAnswered: info?.isSurveyAnswered,
      isRecordingAvailable: info?.moduleMeta?.isRecordingAvailable,
    },
    navigationProps: navigation,
    skipDetails: true,
  });
}

/** Opens the player of a module that the learner is enrolled in. Rejects if that fails. */
export async function openModule(options: OpenOptions): Promise<void> {
  const { module, navigation, batch = {}, onGoBack } = options;
  if (module.isHostedModule) {
    openHostedModule(options);
    return;
  }
  switch (module.moduleType) {
    case LIVE:
      await openLiveModule(options);
      break;
    case SELFPACED:
    case CLASSROOM:
      navigateToModule({
        moduleDetails: { ...moduleToOpen(module), ...(Object.keys(batch).length > 0 && { batch }) },
        navigationProps: navigation,
        onGoBack,
      });
      break;
    case MOOC:
      navigateToModule({ moduleDetails: moduleToOpen(module), navigationProps: navigation });
      break;
    default:
  }
}
