import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import { ViewSource } from '../../models/recommendations/ViewSource';
import {
  navigateToModule,
  navigateToModuleDetailsView,
  navigateToScreen,
} from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { getModuleDetailsSummary } from '../getModuleDetailsSummary';
import { type CollectionItem, ContentCollection } from './ContentCollection';
import { getLockedStatus, isAvailable } from './collectionRules';

const { MODULE, ARTEFACT } = ContentCollection.ENTITY_TYPE;

async function openModule(moduleId: number | string, navigation: Navigation) {
  const record = await getModuleDetailsSummary(moduleId);
  // Don't open the module if the learner has left the screen in the meantime.
  if (!navigation.isFocused()) return;
  const module = new LearnerModule(record);
  if (module.moduleType === LearnerModule.ModuleTypes.CLASSROOM) {
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  } else navigateToModule({ moduleDetails: module, navigationProps: navigation });
}

/** Resolves once the item is open, or if it can't be opened. */
export async function openCollectionItem(item: CollectionItem, navigation: Navigation): Promise<void> {
  if (!isAvailable(item) || getLockedStatus(item)) return;
  if (item.entityType === ARTEFACT) {
    navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
      clientSkillId: item.skillId,
      artifact: { moduleId: item.id },
      viewSource: ViewSource.LINK,
    });
  }
  if (item.entityType !== MODULE) return;
  try {
    await openModule(item.id, navigation);
  } catch {
    if (navigation.isFocused()) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
  }
}
