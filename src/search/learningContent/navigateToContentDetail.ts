import { getModuleDetailsSummary } from '../../content/getModuleDetailsSummary';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import { navigateToModuleDetailsView, navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { isDialogOpen } from '../../ui/interactions';
import { type LearningContentItem, LearningContentType } from './LearningContentType';

let lastPressed: object | null = null;

/** Called for each new search, sort or filter: a module that is still loading then doesn't open. */
export const forgetPressedItem = () => {
  lastPressed = null;
};

async function openModule(id: number | string, navigation: Navigation) {
  const pressed = {};
  lastPressed = pressed;
  // Don't open the module if the learner has turned to something else in the meantime.
  const isWanted = () => lastPressed === pressed && !isDialogOpen() && navigation.isFocused();
  try {
    const moduleData = new LearnerModule(await getModuleDetailsSummary(id));
    if (isWanted()) {
      navigateToModuleDetailsView({ moduleData, navigationProps: navigation, isFromNewSearch: true });
    }
  } catch {
    if (isWanted()) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
  }
}

/** Opens a module or content item that the new search has found. */
export async function navigateToContentDetail(
  { id, type, skillId }: Pick<LearningContentItem, 'id' | 'type' | 'skillId'>,
  navigation: Navigation,
): Promise<void> {
  if (type === LearningContentType.Module) {
    await openModule(id, navigation);
    return;
  }
  lastPressed = null;
  if (type !== LearningContentType.Artifact) return;
  navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
    clientSkillId: skillId,
    artifact: { moduleId: id, viewSource: 'lumettaSearch' },
  });
}
