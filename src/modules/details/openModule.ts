import { logFailure } from '../../models/logFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import { navigateToModule } from '../../shell/navigation/NavigationHelper';
import type { OpenedBatch } from './ModuleDetailsViewContext';
import { getLiveModuleInfo, markHostedModuleAsStarted } from './requests';

interface OpenOptions {
  module: LearnerModule;
  /** The module as the screen before has handed it over. */
  givenModule: Record<string, any>;
  navigation: any;
  batch?: OpenedBatch;
  onGoBack: () => void;
}

const { SELFPACED, LIVE, MOOC, CLASSROOM } = LearnerModule.ModuleTypes;

const COMPONENT = 'ModuleDetailsView';

/** A partner's course takes the place of its page: there is nothing to come back to. */
function openHostedModule({ module, givenModule, navigation }: OpenOptions) {
  const moduleId = givenModule.moocModuleId || module.moocModuleId || givenModule.moduleId;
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
  const { lessonId, moduleId, moduleCourseType, moduleType, surveyId, name, isExternalProvider } = module;
  const info = await getLiveModuleInfo(moduleId);
  if (!navigation.isFocused()) return;
  navigateToModule({
    moduleDetails: {
      lessonId,
      moduleId,
      moduleCourseType,
      moduleType,
      surveyId,
      moduleName: name,
      isExternalProvider,
      isSurveyAnswered: info?.isSurveyAnswered,
      isRecordingAvailable: info?.moduleMeta?.isRecordingAvailable,
    },
    navigationProps: navigation,
    skipDetails: true,
  });
}

/** Opens the player of a module in which the learner is enrolled. Rejects when it could not. */
export async function openModule(options: OpenOptions): Promise<void> {
  const { module, navigation, batch = {}, onGoBack } = options;
  const { moduleId, moduleType, name: moduleName, moduleImageUrl } = module;
  if (module.isHostedModule) {
    openHostedModule(options);
    return;
  }
  switch (moduleType) {
    case LIVE:
      await openLiveModule(options);
      break;
    case SELFPACED:
    case CLASSROOM:
      navigateToModule({
        moduleDetails: {
          moduleId,
          moduleType,
          moduleName,
          moduleImageUrl,
          ...(Object.keys(batch).length > 0 && { batch }),
        },
        navigationProps: navigation,
        onGoBack,
      });
      break;
    case MOOC: {
      const { enrollmentUrl, moocCourseProviderName, moocPartnerId, hostedModuleInfo } = module;
      navigateToModule({
        moduleDetails: {
          moduleId,
          moduleType,
          moduleName,
          enrollmentUrl,
          moocCourseProviderName,
          moocPartnerId,
          hostedModuleInfo,
        },
        navigationProps: navigation,
      });
      break;
    }
    default:
  }
}
